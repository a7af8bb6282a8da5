#pragma once

#include <string>

#include "client/features/offers/engagement/ui/out_of_coins_with_reward_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::shop {
class IOpenShopCommands;
}

namespace qs::offers {

class IEngagementExtensionAnalyticsModel;
class IEngagementExtensionModel;

// What the popups for a player without enough coins share. Each derived class adds what its second button does.
class OutOfCoinsWithRewardBasePresenter : public views::BasePresenter<OutOfCoinsWithRewardBaseView> {
 public:
  void Initialize() override;
  void Dispose() override;

 protected:
  // For the analytics: the popup, its second button, and where its buttons lead from.
  struct Names {
    std::string Popup;
    std::string Button;
    std::string Location;
  };

  explicit OutOfCoinsWithRewardBasePresenter(Names names) : _names(std::move(names)) {}

  virtual void OnSecondaryAction() = 0;
  void CloseView() override;

  IEngagementExtensionModel& _engagement = Inject<IEngagementExtensionModel>();
  IEngagementExtensionAnalyticsModel& _analytics = Inject<IEngagementExtensionAnalyticsModel>();
  const Names _names;

 private:
  void OpenShop();
  void OnSecondaryActionClicked();

  shop::IOpenShopCommands& _shop = Inject<shop::IOpenShopCommands>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
};

}  // namespace qs::offers
