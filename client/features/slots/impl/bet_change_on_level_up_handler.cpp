#include "api/shared/records.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "client/features/account/user_model.h"
#include "client/features/slots/base_handler.h"
#include "client/features/slots/bet_restrictions_service.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/unified_player.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::popups {
namespace {

using tutorials::TutorialEvent;

constexpr float kScriptGameBlockSeconds = 0.5f;

// Unlocks the bets of a new level once the player spins manually, and shows a tutorial the first time.
class BetChangeOnLevelUpHandler final : public BaseHandler {
 public:
  BetChangeOnLevelUpHandler() { _user.UserExperience().OnChange += {this, &BetChangeOnLevelUpHandler::OnExperience}; }

  bool TryExecuteAction() override {
    if (_slotPlayer.IsAutoPlaying() || _uiState.GetActiveStatus(app::UIState::Notification)) return false;
    if (!_isLevelUpdatePending || !IsEnabled) return false;
    _isLevelUpdatePending = false;
    return TryUnlockBets() && TryShowTutorial();
  }

  void Destroy() override { _user.UserExperience().OnChange -= {this, &BetChangeOnLevelUpHandler::OnExperience}; }

 private:
  void OnExperience(std::shared_ptr<api::shared::IPlayerExperience>) { _isLevelUpdatePending = true; }

  bool TryUnlockBets() {
    const auto experience = _user.UserExperience().Value();
    if (!experience) return false;
    const int level = experience->Level;
    if (!_bets.WillUnlockNewMinBetLevel(level) && !_bets.WillUnlockNewMaxBetLevel(level)) return false;
    _bets.UnlockNewLevel(level);
    if (_session.GameProvider() == slots::ProviderEnum::Pellacor) BlockInputBriefly();
    return true;
  }

  // The slot player outlives this handler, and its input must be re-enabled even if the game is closed meanwhile.
  void BlockInputBriefly() {
    _slotPlayer.SetInteractable(false);
    _routineRunner.AfterSeconds(kScriptGameBlockSeconds, [&player = _slotPlayer] { player.SetInteractable(true); });
  }

  bool TryShowTutorial() {
    if (_tutorials.IsTutorialSeen(TutorialEvent::BetUp)) return false;
    _tutorials.SetTutorialPending(TutorialEvent::BetUp);
    _viewManager.OpenView(views::TutorialViewDefinitions::BetUp,
                          {.Payload = views::Payload(_tutorials.GetTutorialPopupPayload(TutorialEvent::BetUp))});
    return true;
  }

  account::IUserModel& _user = Inject<account::IUserModel>();
  slots::IBetRestrictionsService& _bets = Inject<slots::IBetRestrictionsService>();
  tutorials::ITutorialModel& _tutorials = Inject<tutorials::ITutorialModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  utils::IRoutineRunner& _routineRunner = Inject<utils::IRoutineRunner>();
  slots::ICurrentGameSession& _session = Inject<slots::ICurrentGameSession>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  bool _isLevelUpdatePending = false;
};

const HandlerSlot kBetChangeOnLevelUpHandlerSlot(
    "BetChangeOnLevelUpHandler",
    MakeHandler<BetChangeOnLevelUpHandler, slots::IUnifiedPlayer, account::IUserModel, slots::IBetRestrictionsService,
                tutorials::ITutorialModel, slots::ICurrentGameSession>);

}  // namespace
}  // namespace qs::popups
