#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/offers/engagement_extension_model.h"
#include "client/features/offers/out_of_coins_availability_helper.h"
#include "client/features/slots/base_handler.h"
#include "client/features/slots/unified_player.h"
#include "client/features/tutorials/ftue_next_gen_out_of_coins_tutorial_manager.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/features/tutorials/tutorial_v3_model.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::popups {
namespace {

using offers::IOutOfCoinsAvailabilityHelper;
using tutorials::IFtueNextGenOutOfCoinsTutorialManager;
using tutorials::TutorialEvent;
using views::TutorialViewDefinitions;

// Handles a spin that the player cannot afford: shows a tutorial if one is due, then the out-of-coins popup. The popup
// reopens for as long as it has free coins to give.
class BalanceInsufficientHandler final : public BaseHandler {
 public:
  BalanceInsufficientHandler() {
    _slotPlayer.BalanceInsufficient += {this, &BalanceInsufficientHandler::OnBalanceInsufficient};
  }

  bool TryExecuteAction() override {
    if (_engagement.IsFeatureEnabled()) return false;
    if (_engagement.PlayerCanBet()) {
      _isBalanceInsufficient = false;
      return false;
    }
    if (!_isBalanceInsufficient) return _wasRewardShown && TryOfferRewardAgain();
    if (!TryShowTutorial()) ShowOutOfCoins();
    return true;
  }

  void Destroy() override {
    _slotPlayer.BalanceInsufficient -= {this, &BalanceInsufficientHandler::OnBalanceInsufficient};
  }

 private:
  void OnBalanceInsufficient() {
    _isBalanceInsufficient = true;
    ActOrStopAutoSpin();
  }

  void ShowOutOfCoins() {
    _isBalanceInsufficient = false;
    _viewManager.OpenView(ChoosePopup());
  }

  bool TryOfferRewardAgain() {
    const auto popup = ChoosePopup();
    if (!_wasRewardShown) return false;
    _viewManager.OpenView(popup);
    return true;
  }

  // Also records whether the popup has a reward.
  std::shared_ptr<views::IViewDefinition> ChoosePopup() {
    std::shared_ptr<views::IViewDefinition> popup;
    _wasRewardShown = _availability.IsOutOfCoinsBonusAvailable(popup);
    return popup;
  }

  bool TryShowTutorial() {
    if (_firstSteps.CanShowOutOfCoinsTutorialStep()) {
      _firstSteps.ShowOutOfCoinsTutorialStep();
      _isBalanceInsufficient = false;
      _wasRewardShown = true;
      return true;
    }
    if (!_tutorialsV3.CanOpenOutOfCoinsTutorial()) return false;
    const bool hasBonus = _bonuses.StackCount().Value() >= 1;
    if (hasBonus && TryOpen(TutorialEvent::BonusReady, TutorialViewDefinitions::NeedCoinsSocialSignin)) return true;
    return TryOpen(TutorialEvent::OutOfCoins, TutorialViewDefinitions::NeedCoins);
  }

  bool TryOpen(TutorialEvent tutorial, const views::CataloguedView& view) {
    if (!_tutorials.SetTutorialPending(tutorial)) return false;
    _viewManager.OpenView(view, {.Payload = views::Payload(_tutorials.GetTutorialPopupPayload(tutorial))});
    return true;
  }

  IOutOfCoinsAvailabilityHelper& _availability = Inject<IOutOfCoinsAvailabilityHelper>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  bonuses::IZarnelBonusModel& _bonuses = Inject<bonuses::IZarnelBonusModel>();
  tutorials::ITutorialModel& _tutorials = Inject<tutorials::ITutorialModel>();
  tutorials::ITutorialV3Model& _tutorialsV3 = Inject<tutorials::ITutorialV3Model>();
  IFtueNextGenOutOfCoinsTutorialManager& _firstSteps = Inject<IFtueNextGenOutOfCoinsTutorialManager>();
  offers::IEngagementExtensionModel& _engagement = Inject<offers::IEngagementExtensionModel>();
  bool _isBalanceInsufficient = false;
  bool _wasRewardShown = false;
};

const HandlerSlot kBalanceInsufficientHandlerSlot(
    "BalanceInsufficientHandler",
    MakeHandler<BalanceInsufficientHandler, slots::IUnifiedPlayer, IOutOfCoinsAvailabilityHelper,
                bonuses::IZarnelBonusModel, tutorials::ITutorialModel, tutorials::ITutorialV3Model,
                IFtueNextGenOutOfCoinsTutorialManager, offers::IEngagementExtensionModel>);

}  // namespace
}  // namespace qs::popups
