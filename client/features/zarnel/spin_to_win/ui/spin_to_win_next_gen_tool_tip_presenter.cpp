/*
 * Connects the bet of the player to the tooltip. If the feature is on, Initialize creates the
 * tooltip parts for the current bet and subscribes to what brings the tooltip back: a changed bet
 * or a finished tutorial step. Closing the info popup does the same through its payload, and a
 * started spin hides the tooltip.
 */
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_tool_tip_presenter.h"

#include "client/core/errors/error_reporter.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/unified_player.h"
#include "client/features/zarnel/spin_to_win/impl/spin_to_win_next_gen_tutorial_manager.h"
#include "client/features/zarnel/spin_to_win_next_gen_errors.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {

void SpinToWinNextGenToolTipPresenter::Initialize() {
  if (!_spinToWin.FeatureFlagEnabled()) return;
  FollowTheBet();
  _tutorial.TryStartTutorial({tutorials::TutorialEvent::SpinToWinNextGen});
  _tutorial.StepFinished += {this, &SpinToWinNextGenToolTipPresenter::ShowToolTip};
  View().InfoButton->Clicked += {this, &SpinToWinNextGenToolTipPresenter::OpenInfo};
}

void SpinToWinNextGenToolTipPresenter::FollowTheBet() {
  _player.SpinStarted += {this, &SpinToWinNextGenToolTipPresenter::OnSpinStarted};
  _bets = _player.BetConfiguration();
  // Without a bet configuration the tooltip parts are not created, but the tutorial and the info
  // button are still connected.
  if (!_bets) {
    _errors.ReportNewRelicHandledException(SpinToWinNextGenErrors::BetConfigurationIsNullError(),
                                           errors::ErrorSeverity::Silent);
    return;
  }
  _bets->TotalBetChanged += {this, &SpinToWinNextGenToolTipPresenter::ShowToolTip};
  View().ConfigureTooltips(_spinToWin.TooltipsData(), _bets->TotalBet(), _bets->AllBets());
}

void SpinToWinNextGenToolTipPresenter::ShowToolTip() {
  // A tutorial step or the info popup can lead here even when there is no bet configuration.
  if (_bets) View().ShowToolTip(_bets->TotalBet());
}

void SpinToWinNextGenToolTipPresenter::OnSpinStarted(slots::SpinStartedPayload) { View().HideToolTip(); }

void SpinToWinNextGenToolTipPresenter::OpenInfo() {
  _viewManager.OpenView(views::ViewDefinitions::SpinToWinNextGenInfoView,
                        {.Payload = views::Payload(Action(this, &SpinToWinNextGenToolTipPresenter::ShowToolTip))});
}

}  // namespace qs::zarnel
