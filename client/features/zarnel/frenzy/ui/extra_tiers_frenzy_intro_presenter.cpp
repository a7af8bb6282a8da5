/*
 * Takes the player from the broken ticket to its collection. In the lobby Redeem first reports the
 * ticket's sequence as seen; if a tutorial is then due, it starts that and closes the popup
 * without collecting. Otherwise CollectTicket sends the request and closes the popup when the
 * answer or a failure arrives. The FrenzyIntro state is set from Initialize to Dispose.
 */
#include "client/features/zarnel/frenzy/ui/extra_tiers_frenzy_intro_presenter.h"

#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/zarnel/extra_tiers_frenzy_model.h"
#include "client/features/zarnel/frenzy/collect_frenzy_ticket_command.h"
#include "client/features/zarnel/frenzy/extra_tiers_frenzy_tutorial_manager.h"
#include "client/features/zarnel/frenzy/frenzy_mission_tutorial_manager.h"
#include "client/features/zarnel/frenzy/impl/frenzy_spark_tutorial_manager.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/root_view_manager_extensions.h"

namespace qs::zarnel {

void ExtraTiersFrenzyIntroPresenter::Initialize() {
  View().TicketRedeemed += {this, &ExtraTiersFrenzyIntroPresenter::OnTicketRedeemed};
  const TimeSpan duration = _frenzy.FrenzyTicketDuration();
  // Without a positive duration the timer is left as it is.
  if (duration > TimeSpan()) View().SetTicketDurationTime(duration);
  _uiState.UpdateState(app::UIState::FrenzyIntro, true);
}

void ExtraTiersFrenzyIntroPresenter::Dispose() { _uiState.UpdateState(app::UIState::FrenzyIntro, false); }

bool ExtraTiersFrenzyIntroPresenter::IsInLobby() const {
  return views::RootViewManagerExtensions::IsPlayerInLobby(_rootViews);
}

Task<> ExtraTiersFrenzyIntroPresenter::Redeem() {
  // Taken before the first wait, since the popup can close while the journey is being advanced.
  // Redeem then stops, before any tutorial or request.
  const CancellationToken closed = Token();
  if (IsInLobby()) {
    co_await AdvanceTutorial();
    if (closed.IsCancelled()) co_return;
    if (_tutorial.CanShowFrenzyTutorial()) {
      _tutorial.StartTutorial();
      co_return CloseView();
    }
  }
  // Not awaited, so the spark tutorial can be shown while the request is still under way. The
  // missions tutorial goes before it when both are due.
  Spawn(CollectTicket());
  if (IsInLobby() && !_missionTutorial.CanShowFrenzyMissionTutorial() && _sparkTutorial.CanShowSparkTutorial()) {
    _sparkTutorial.ShowTutorial();
  }
}

// If this fails, the ticket is collected without a tutorial.
Task<> ExtraTiersFrenzyIntroPresenter::AdvanceTutorial() {
  // Lasts until the function returns, also when the journey fails.
  const views::LoadingProcess loading(_interactions, false);
  try {
    co_await _tutorial.TicketSequenceSeen();
  } catch (...) {
    ReportSilently(std::current_exception());
  }
}

// After a failure the player has seen an error popup. The handler offers the ticket again.
Task<> ExtraTiersFrenzyIntroPresenter::CollectTicket() {
  const CancellationToken closed = Token();
  bool isCollected = false;
  try {
    co_await _collectTicket.Execute(closed);
    isCollected = true;
  } catch (...) {
    ReportSilently(std::current_exception());
  }
  if (closed.IsCancelled()) co_return;
  // The place is asked for again here, because the player may have left the lobby during the
  // request. The popup closes in either case, also after a failure.
  if (isCollected && IsInLobby()) _openSeasons.Execute(app::UIState::Rewards, true);
  CloseView();
}

void ExtraTiersFrenzyIntroPresenter::ReportSilently(const std::exception_ptr& failure) {
  _errors.ReportNewRelicHandledException(errors::Error::GenericError().CloneWithException(failure),
                                         errors::ErrorSeverity::Silent);
}

}  // namespace qs::zarnel
