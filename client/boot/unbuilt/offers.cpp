#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/offers/banner_crms_collector_model.h"
#include "client/features/offers/deals_menu_notification_model.h"
#include "client/features/offers/dial_a_deal_model.h"
#include "client/features/offers/engagement_extension_model.h"
#include "client/features/offers/open_deals_menu_item_command.h"
#include "client/features/offers/out_of_coins_availability_helper.h"
#include "client/features/offers/rolling_offer_model.h"

namespace qs::app {
namespace {

class NoOffers final : public Object,
                       public offers::IBannerCrmsCollectorModel,
                       public offers::IDealsMenuNotificationModel,
                       public offers::IOpenDealsMenuItemCommand,
                       public offers::IRollingOfferModel,
                       public offers::IDialADealModel {
 public:
  const Banners& CrmBanners() const override { return _none; }
  void RemoveSpecialOfferCrm(const std::string&) override {}
  offers::DealsMenuNotificationState GetDealsMenuNotificationState(const std::string&) const override {
    return offers::DealsMenuNotificationState::UnSeen;
  }
  void SetDealsMenuNotificationStateToOpened(const std::string&) override {}
  void Execute(std::shared_ptr<crm::ICrmItem>) override {}
  bool IsRollingOfferEnabled() const override { return false; }
  DateTime EndTime() const override { return {}; }
  bool CanOpenFromBanner() const override { return false; }

 private:
  const Banners _none;
};

// Says that the player can bet, so that BalanceInsufficientHandler does not open a popup, because there is none.
class NoOutOfCoinsOffers final : public Object,
                                 public offers::IEngagementExtensionModel,
                                 public offers::IOutOfCoinsAvailabilityHelper {
 public:
  bool IsFeatureEnabled() const override { return false; }
  bool PlayerCanBet() const override { return true; }
  bool IsOutOfCoinsBonusAvailable(std::shared_ptr<const views::ViewDefinition>&) override { return false; }
};

void BindOffersStandIns(Container& container) {
  container.Bind<NoOutOfCoinsOffers>().As<offers::IEngagementExtensionModel, offers::IOutOfCoinsAvailabilityHelper>();
  container.Bind<NoOffers>()
      .As<offers::IBannerCrmsCollectorModel, offers::IDealsMenuNotificationModel, offers::IOpenDealsMenuItemCommand,
          offers::IRollingOfferModel, offers::IDialADealModel>();
}

const Unbuilt kOffers({
    .Bindings = {"OutOfCoinsModel", "OutOfCoinsAvailabilityHelper", "RollingOfferInstaller", "DialADealInstaller",
                 "EngagementExtensionInstaller", "DealsMenuInstaller"},
    .LoadingSteps = {"DialADealModel"},
    .Views = {"RollingOfferLoadingScreenPopup", "RollingOfferHomeView", "DialADealMainView", "OutOfCoinsView",
              "OutOfCoinsWithRewardPopupView", "OutOfCoinsWinView", "OutOfCoinsWheelView", "RollingOfferOddsInfoView"},
    .StandIns = BindOffersStandIns,
});

}  // namespace
}  // namespace qs::app
