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
  _outOfCoins.OnFreeSpinTokenUpdated += {this, &LateralPanelPresenter::OnFreeSpinBonusStatusUpdated};
  _outOfCoins.OnOutOfCoinsBonusUpdated += {this, &LateralPanelPresenter::OnFreeSpinBonusStatusUpdated};
  _liveOps.EventChanged += {this, &LateralPanelPresenter::OnEventChanged};
  _liveOps.EventRefresh += {&View(), &LateralPanelLobbyView::OnEventRefresh};
  _progressPack.ProgressPackUpdated += {this, &LateralPanelPresenter::OnProgressPackUpdated};
  ConfigureView();
  _topbar.IsEnabled().OnChange += {&View(), &LateralPanelLobbyView::ChangeEnabledState};
  View().SetVisibility(true);
}

void LateralPanelPresenter::ConfigureView() {
  const auto events = _liveOps.ActiveEvents();
  _hasList = events != nullptr;
  View().Configure({.ActiveEvents = events,
                    .HasActiveEvents = events && !events->empty(),
                    .IsOutOfCoinsTokenAvailable = IsOutOfCoinsTokenAvailable(),
                    .IsPlayerInLobby = _uiState.GetActiveStatus(UIState::Lobby),
                    .IsCrmInSlotAvailable = _crmInSlot.IsCrmInSlotAvailable(),
                    .IsProgressPackAvailable = _progressPack.ShouldShowProgressPack()});
  View().ChangeEnabledState(_topbar.IsEnabled().Value());
}

// The first list can arrive after the screen has opened. Later lists show when the next screen opens.
void LateralPanelPresenter::OnEventChanged() {
  if (!_hasList) ConfigureView();
}

void LateralPanelPresenter::OnFreeSpinBonusStatusUpdated() {
  View().ResetOutOfCoinsClaimToken(IsOutOfCoinsTokenAvailable());
}

void LateralPanelPresenter::OnProgressPackUpdated() {
  View().SetIsProgressPackAvailable(_progressPack.ShouldShowProgressPack());
}

bool LateralPanelPresenter::IsOutOfCoinsTokenAvailable() const {
  return _outOfCoins.IsOutOfCoinsBonusReady() && !_outOfCoins.FreeSpinToken() &&
         _uiState.GetActiveStatus(UIState::Lobby);
}

}  // namespace qs::liveops
