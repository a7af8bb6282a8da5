#pragma once

#include <memory>

#include "base/container.h"
#include "client/features/slots/base_handler.h"
#include "client/features/tutorials/tutorial_event.h"
#include "client/gui/views/view_definitions.h"

namespace qs::bonuses {
class IZarnelBonusModel;
}
namespace qs::tutorials {
class IFtueNextGenOutOfCoinsTutorialManager;
class ITutorialModel;
class ITutorialV3Model;
}  // namespace qs::tutorials
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::offers {

class IEngagementExtensionModel;
class IOutOfCoinsAvailabilityHelper;

// Handles a spin that the player cannot afford: shows a tutorial if one is due, then the out-of-coins popup. The popup
// reopens for as long as it has a reward.
class BalanceInsufficientHandler final : public slots::BaseHandler {
 public:
  BalanceInsufficientHandler();

  bool TryExecuteAction() override;
  void Destroy() override;

 private:
  void OnBalanceInsufficient();
  void ShowOutOfCoins();
  bool TryOfferRewardAgain();

  // Also records whether the popup has a reward.
  std::shared_ptr<const views::ViewDefinition> ChoosePopup();
  bool TryShowTutorial();
  bool TryOpen(tutorials::TutorialEvent tutorial, const views::CataloguedView& view);

  IOutOfCoinsAvailabilityHelper& _availability = Inject<IOutOfCoinsAvailabilityHelper>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  bonuses::IZarnelBonusModel& _bonuses = Inject<bonuses::IZarnelBonusModel>();
  tutorials::ITutorialModel& _tutorials = Inject<tutorials::ITutorialModel>();
  tutorials::ITutorialV3Model& _tutorialsV3 = Inject<tutorials::ITutorialV3Model>();
  tutorials::IFtueNextGenOutOfCoinsTutorialManager& _firstSteps =
      Inject<tutorials::IFtueNextGenOutOfCoinsTutorialManager>();
  IEngagementExtensionModel& _engagement = Inject<IEngagementExtensionModel>();
  bool _isBalanceInsufficient = false;
  bool _wasRewardShown = false;
};

}  // namespace qs::offers
