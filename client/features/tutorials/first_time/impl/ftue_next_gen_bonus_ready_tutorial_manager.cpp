/*
 * Decides when the bonus tutorial is offered, and finishes it. Initialize watches the UI state,
 * the first exit from the lobby is recorded in the persistent store, and CanShowBonusReadyTutorial
 * later combines that record with the tutorial's progress and the number of stacked bonuses.
 */
#include "client/features/tutorials/first_time/impl/ftue_next_gen_bonus_ready_tutorial_manager.h"

#include <cstdint>

#include "client/core/app/persistent_store_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::tutorials {
namespace {

constexpr const char* kHasVisitedLobbyKey =
    "lobby_visited_count";  // on the device: 1 once the player has left the lobby

}  // namespace

void FtueNextGenBonusReadyTutorialManager::Initialize() {
  FtueNextGenBaseTutorialManager::Initialize();
  _uiState.StateChanged += {this, &FtueNextGenBonusReadyTutorialManager::OnUiStateChanged};
}

void FtueNextGenBonusReadyTutorialManager::OnUiStateChanged(app::UIState from, app::UIState) {
  // During the first lobby visit the key is absent; leaving writes 1, so HasVisitedLobby is true
  // from the second visit on, also after a restart.
  if (from == app::UIState::Lobby && !HasVisitedLobby()) _store.AddOrUpdateKeyAndValue(kHasVisitedLobbyKey, 1);
}

bool FtueNextGenBonusReadyTutorialManager::HasVisitedLobby() const {
  std::int64_t hasVisited = 0;
  return _store.GetValueWithKey(kHasVisitedLobbyKey, hasVisited) && hasVisited != 0;
}

bool FtueNextGenBonusReadyTutorialManager::CanShowBonusReadyTutorial() const {
  return IsDue() && HasVisitedLobby() && _bonuses.StackCount().Value() > 0;
}

void FtueNextGenBonusReadyTutorialManager::CollectBonusAndAdvanceJourney() {
  ViewManager.OpenView(views::ViewDefinitions::HoldAndSpinBonusView);
  // From here on IsDue is false, so the tutorial is not offered again.
  Ftue.SetCompleted(Tutorial);
  Ftue.AdvanceJourney(Tutorial);
}

}  // namespace qs::tutorials
