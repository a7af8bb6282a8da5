/*
 * Reacts to a change of experience in two stages. OnExperience only raises a flag;
 * TryExecuteAction later consumes it, once nothing stands in the way, and then unlocks the bets
 * and opens the tutorial. Splitting the work this way keeps a level-up that happens during auto
 * spin until the spinning has stopped.
 */
#include "client/features/slots/impl/bet_change_on_level_up_handler.h"

#include "api/shared/records.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "client/features/account/user_model.h"
#include "client/features/slots/bet_restrictions_service.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/unified_player.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::slots {
namespace {

// How long a Pellacor game ignores input after new bets are unlocked.
constexpr float kScriptGameBlockSeconds = 0.5f;

}  // namespace

BetChangeOnLevelUpHandler::BetChangeOnLevelUpHandler() {
  _user.UserExperience().OnChange += {this, &BetChangeOnLevelUpHandler::OnExperience};
}

bool BetChangeOnLevelUpHandler::TryExecuteAction() {
  // These early returns leave the flag set, so the level-up is tried again on a later call.
  if (_slotPlayer.IsAutoPlaying() || _uiState.GetActiveStatus(app::UIState::Notification)) return false;
  if (!_isLevelUpdatePending || !IsEnabled) return false;
  _isLevelUpdatePending = false;
  // True means that the tutorial was opened. If the bets were unlocked but the tutorial has been
  // seen before, the result is false although the unlock took effect.
  return TryUnlockBets() && TryShowTutorial();
}

void BetChangeOnLevelUpHandler::OnExperience(std::shared_ptr<api::shared::IPlayerExperience>) {
  _isLevelUpdatePending = true;
}

bool BetChangeOnLevelUpHandler::TryUnlockBets() {
  const auto experience = _user.UserExperience().Value();
  if (!experience) return false;
  const int level = experience->Level;
  // Experience also changes without a new level, or with a level that brings no new bets. Such
  // changes end here.
  if (!_bets.WillUnlockNewMinBetLevel(level) && !_bets.WillUnlockNewMaxBetLevel(level)) return false;
  _bets.UnlockNewLevel(level);
  if (_session.GameProvider() == ProviderEnum::Pellacor) BlockInputBriefly();
  return true;
}

// The slot player outlives this handler, and its input must be re-enabled even if the game is closed meanwhile.
void BetChangeOnLevelUpHandler::BlockInputBriefly() {
  _slotPlayer.SetInteractable(false);
  _routineRunner.AfterSeconds(kScriptGameBlockSeconds, [&player = _slotPlayer] { player.SetInteractable(true); });
}

bool BetChangeOnLevelUpHandler::TryShowTutorial() {
  if (_tutorials.IsTutorialSeen(tutorials::TutorialEvent::BetUp)) return false;
  // The tutorial is marked as pending here, not as seen, and this happens before its view opens.
  _tutorials.SetTutorialPending(tutorials::TutorialEvent::BetUp);
  _viewManager.OpenView(
      views::TutorialViewDefinitions::BetUp,
      {.Payload = views::Payload(_tutorials.GetTutorialPopupPayload(tutorials::TutorialEvent::BetUp))});
  return true;
}

}  // namespace qs::slots
