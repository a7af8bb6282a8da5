#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/offers/banner_crms_collector_model.h"
#include "client/features/offers/deals_menu_model.h"
#include "client/features/offers/deals_menu_notification_model.h"
#include "client/features/offers/dial_a_deal_model.h"
#include "client/features/offers/engagement_extension_model.h"
#include "client/features/offers/open_deals_menu_item_command.h"
#include "client/features/offers/open_dial_a_deal_command.h"
#include "client/features/offers/out_of_coins_availability_helper.h"

namespace qs::app {
namespace {

class NoOffers final : public Object,
                       public offers::IBannerCrmsCollectorModel,
                       public offers::IDealsMenuModel,
                       public offers::IDealsMenuNotificationModel,
                       public offers::IOpenDealsMenuItemCommand,
                       public offers::IDialADealModel {
 public:
  const Banners& CrmBanners() const override { return _none; }
  void RemoveSpecialOfferCrm(const std::string&) override {}
  offers::DealsMenuNotificationState GetDealsMenuNotificationState(const std::string&) const override {
    return offers::DealsMenuNotificationState::UnSeen;
  }
  void SetDealsMenuNotificationStateToOpened(const std::string&) override {}
  void Execute(std::shared_ptr<crm::ICrmItem>) override {}
  bool IsFeatureEnabled() const override { return false; }
  bool CanOpenFromBanner() const override { return false; }
  bool TryShowDealsMenu() override { return false; }

 private:
  const Banners _none;
};

class NoDialADeal final : public Object, public offers::IOpenDialADealCommand {
 public:
  Task<> Execute(std::string, std::shared_ptr<crm::ICrmItem>) override { co_return; }
};

// Says that the player can bet, so that BalanceInsufficientHandler does not open a popup, because there is none.
class NoOutOfCoinsOffers final : public Object,
                                 public offers::IEngagementExtensionModel,
                                 public offers::IOutOfCoinsAvailabilityHelper {
 public:
  bool IsFeatureEnabled() const override { return false; }
  bool PlayerCanBet() const override { return true; }
  void SetIsOutOfCoinsBonusCollectable() override {}
  void OutOfCoinsBonusCollected() override {}
  collections::IBindableProperty<offers::EngagementExtenstionBonusButtonStates>& LobbyButtonState() override {
    return _lobbyButtonState;
  }
  bool PlayerCanCollectBothFreeCoins() const override { return false; }
  void OpenShopSelected() override {}
  void AdjustPlayerBetLevel() override {}
  void PurchaseCompleted() override {}
  bool IsOutOfCoinsBonusAvailable(std::shared_ptr<const views::ViewDefinition>&) override { return false; }
  bool IsUserBalanceBellowServerMinBet() override { return false; }
  bool UserHasUncollectedRewards() override { return false; }

 private:
  collections::MutableBindableProperty<offers::EngagementExtenstionBonusButtonStates> _lobbyButtonState;
};

void BindOffersStandIns(Container& container) {
  container.Bind<NoOutOfCoinsOffers>().As<offers::IEngagementExtensionModel, offers::IOutOfCoinsAvailabilityHelper>();
  container.Bind<NoDialADeal>().As<offers::IOpenDialADealCommand>();
  container.Bind<NoOffers>()
      .As<offers::IBannerCrmsCollectorModel, offers::IDealsMenuNotificationModel, offers::IOpenDealsMenuItemCommand,
          offers::IDialADealModel, offers::IDealsMenuModel>();
}

const Unbuilt kOffers({
    .Bindings = {"OutOfCoinsModel", "OutOfCoinsAvailabilityHelper", "DialADealInstaller",
                 "EngagementExtensionInstaller", "DealsMenuInstaller"},
    .LoadingSteps = {"DialADealModel"},
    .Views = {"DialADealMainView", "OutOfCoinsView", "OutOfCoinsWithRewardPopupView", "OutOfCoinsWinView",
              "OutOfCoinsWheelView"},
    .StandIns = BindOffersStandIns,
});

}  // namespace
}  // namespace qs::app
