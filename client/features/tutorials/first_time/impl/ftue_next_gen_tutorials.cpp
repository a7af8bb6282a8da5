/*
 * Chooses what to start by the player's location. In a game, only the first journey is asked.
 * Elsewhere its lobby steps come first, then the ready bonus, then the inbox.
 */
#include "client/features/tutorials/first_time/impl/ftue_next_gen_tutorials.h"

#include "client/core/app/ui_state_model.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_bonus_ready_tutorial_manager.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_first_app_journey_tutorial_manager.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_standalone_tutorial_manager.h"

namespace qs::tutorials {

bool FtueNextGenTutorials::TryStartDueTutorial() {
  if (!_ftue.IsFeatureEnabled()) return false;
  const app::UIState location = _uiState.Location();
  if (location == app::UIState::Game) {
    // The banner doesn't count for the result, which depends on the hint to spin alone.
    _firstApp.TryShowFirstMission();
    return _firstApp.TryShowHintToSpin();
  }
  if (_firstApp.TryStartTutorial({TutorialEvent::ShowWelcomeToGamePopup, TutorialEvent::BottomBar})) return true;
  if (location == app::UIState::Lobby && _bonusReady.CanShowBonusReadyTutorial()) {
    // If this start fails, the inbox isn't tried instead.
    return _bonusReady.TryStartTutorial({TutorialEvent::BonusReady});
  }
  return _standalone.TryIntroduceInbox();
}

}  // namespace qs::tutorials
