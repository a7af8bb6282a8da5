#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/offers/banner_crms_collector_model.h"
#include "client/features/offers/deals_menu_model.h"
#include "client/features/offers/deals_menu_notification_model.h"
#include "client/features/offers/dial_a_deal_model.h"
#include "client/features/offers/open_deals_menu_item_command.h"
#include "client/features/offers/open_dial_a_deal_command.h"
#include "client/features/offers/open_rolling_offer_command.h"
#include "client/features/offers/rolling_offer_model.h"

namespace qs::app {
namespace {

class NoOffers final : public Object,
                       public offers::IBannerCrmsCollectorModel,
                       public offers::IDealsMenuModel,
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
  bool IsFeatureEnabled() const override { return false; }
  bool CanOpenFromBanner() const override { return false; }
  bool TryShowDealsMenu() override { return false; }

 private:
  const Banners _none;
};

class NoRollingOffer final : public Object, public offers::IOpenRollingOfferCommand {
 public:
  void Execute(std::string) override {}
};

class NoDialADeal final : public Object, public offers::IOpenDialADealCommand {
 public:
  Task<> Execute(std::string, std::shared_ptr<crm::ICrmItem>) override { co_return; }
};

void BindOffersStandIns(Container& container) {
  container.Bind<NoRollingOffer>().As<offers::IOpenRollingOfferCommand>();
  container.Bind<NoDialADeal>().As<offers::IOpenDialADealCommand>();
  container.Bind<NoOffers>()
      .As<offers::IBannerCrmsCollectorModel, offers::IDealsMenuNotificationModel, offers::IOpenDealsMenuItemCommand,
          offers::IRollingOfferModel, offers::IDialADealModel, offers::IDealsMenuModel>();
}

const Unbuilt kOffers({
    .Bindings = {"RollingOfferInstaller", "DialADealInstaller", "DealsMenuInstaller"},
    .LoadingSteps = {"DialADealModel"},
    .Views = {"RollingOfferLoadingScreenPopup", "RollingOfferHomeView", "DialADealMainView",
              "RollingOfferOddsInfoView"},
    .StandIns = BindOffersStandIns,
});

}  // namespace
}  // namespace qs::app
