/*
 * Gathers the state of several models into one LateralPanelConfig and keeps the view up to date.
 * Initialize subscribes to the models, then configures the view once in full. After that, token
 * and progress pack updates go through narrow setters, while a change of events rebuilds the panel
 * only as long as _hasEvents is false.
 */
#include "client/features/liveops/panels/ui/lateral_panel_presenter.h"

#include "client/core/app/topbar_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/lobby/offers/crm_in_slot_model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_model.h"
#include "client/features/offers/out_of_coins_model.h"

namespace qs::liveops {

using app::UIState;

void LateralPanelPresenter::Initialize() {
  Spawn(_liveOps.Refresh());
  _outOfCoins.OnFreeSpinTokenUpdated += {this, &LateralPanelPresenter::OnOutOfCoinsTokenUpdated};
  _outOfCoins.OnOutOfCoinsBonusUpdated += {this, &LateralPanelPresenter::OnOutOfCoinsTokenUpdated};
  _liveOps.EventChanged += {this, &LateralPanelPresenter::OnEventChanged};
  _progressPack.ProgressPackUpdated += {this, &LateralPanelPresenter::OnProgressPackUpdated};
  ConfigureView();
  // Connected after ConfigureView has passed on the current value, so the view starts with it and
  // then follows the changes.
  _topbar.IsEnabled().OnChange += {&View(), &LateralPanelLobbyView::ChangeEnabledState};
}

void LateralPanelPresenter::ConfigureView() {
  const auto events = _liveOps.ActiveEvents();
  // A null list and an empty one both count as no events, so the view does not dereference a null
  // list.
  _hasEvents = events && !events->empty();
  View().Configure({.ActiveEvents = events,
                    .HasActiveEvents = _hasEvents,
                    .IsOutOfCoinsTokenAvailable = IsOutOfCoinsTokenAvailable(),
                    .IsPlayerInLobby = _uiState.GetActiveStatus(UIState::Lobby),
                    .IsCrmInSlotAvailable = _crmInSlot.IsCrmInSlotAvailable(),
                    .IsProgressPackAvailable = _progressPack.ShouldShowProgressPack()});
  View().ChangeEnabledState(_topbar.IsEnabled().Value());
  // Must follow Configure, which hides a panel that has no events and is not full.
  View().SetVisibility(true);  // also without events, because the panel can hold the button to the prize wheel
}

// The first events can arrive after the screen has opened. Other lists show when the next screen opens.
void LateralPanelPresenter::OnEventChanged() {
  if (!_hasEvents) ConfigureView();
}

void LateralPanelPresenter::OnOutOfCoinsTokenUpdated() {
  View().SetIsOutOfCoinsTokenAvailable(IsOutOfCoinsTokenAvailable());
}

void LateralPanelPresenter::OnProgressPackUpdated() {
  View().SetIsProgressPackAvailable(_progressPack.ShouldShowProgressPack());
}

// A ready bonus does not count while there is a free spin token or the lobby is not active.
bool LateralPanelPresenter::IsOutOfCoinsTokenAvailable() const {
  return _outOfCoins.IsOutOfCoinsBonusReady() && !_outOfCoins.FreeSpinToken() &&
         _uiState.GetActiveStatus(UIState::Lobby);
}

}  // namespace qs::liveops
