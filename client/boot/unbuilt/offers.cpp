#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/offers/banner_crms_collector_model.h"
#include "client/features/offers/deals_menu_model.h"
#include "client/features/offers/deals_menu_notification_model.h"
#include "client/features/offers/dial_a_deal_model.h"
#include "client/features/offers/open_deals_menu_item_command.h"
#include "client/features/offers/open_dial_a_deal_command.h"
#include "client/features/offers/open_rolling_offer_command.h"
#include "client/features/offers/out_of_coins_availability_helper.h"
#include "client/features/offers/out_of_coins_model.h"
#include "client/features/offers/rolling_offer_model.h"
#include "client/gui/views/view_definitions.h"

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

// Has no help to give. A player without coins can lower his bet or open the shop.
class NoOutOfCoins final : public Object,
                           public offers::IOutOfCoinsModel,
                           public offers::IOutOfCoinsAvailabilityHelper {
 public:
  std::vector<std::shared_ptr<api::bonuses::IOutOfCoinsAttempt>> WheelAttempts() const override { return {}; }
  std::vector<std::shared_ptr<api::shared::IReward>> Rewards() const override { return {}; }
  std::shared_ptr<const api::shared::IAllocatedItem> FreeSpinToken() const override { return nullptr; }
  std::shared_ptr<api::shared::IReward> OutOfCoinsReward() const override { return nullptr; }
  bool IsOutOfCoinsBonusReady() const override { return false; }
  bool IsOutOfCoinsBonusCollectionEnabled() const override { return false; }
  bool IsFeatureEnabled() const override { return false; }
  bool IsOutOfCoinsV3Enabled() const override { return false; }
  bool IsLobby() const override { return false; }
  bool CanApplyFreeSpin() const override { return false; }
  bool CanShowFreeSpin() const override { return false; }
  bool CanRequestFreeCoins() const override { return false; }
  void CreateFreeSpinToken() override {}
  Task<> RequestFreeSpin(CancellationToken) override { return Task<>::FromFailure(NotBuilt()); }
  Task<> RequestFreeCoins(CancellationToken) override { return Task<>::FromFailure(NotBuilt()); }
  Task<std::int64_t> CollectFreeCoinsBonus(CancellationToken) override {
    return Task<std::int64_t>::FromFailure(NotBuilt());
  }
  Task<std::shared_ptr<api::shared::IReward>> CollectFreeSpinBonus(CancellationToken) override {
    return Task<std::shared_ptr<api::shared::IReward>>::FromFailure(NotBuilt());
  }
  void RefreshOutOfCoinsBonus(CancellationToken) override {}

  bool IsOutOfCoinsBonusAvailable(std::shared_ptr<const views::ViewDefinition>& popup) override {
    popup = views::ViewDefinitions::OutOfCoinsPopupWithLowerBet;
    return false;
  }
  bool IsUserBalanceBellowServerMinBet() override { return false; }
  bool UserHasUncollectedRewards() override { return false; }

 private:
  static std::exception_ptr NotBuilt() { return std::make_exception_ptr(Exception("There is no help to ask for")); }
};

void BindOffersStandIns(Container& container) {
  container.Bind<NoOutOfCoins>().As<offers::IOutOfCoinsModel, offers::IOutOfCoinsAvailabilityHelper>();
  container.Bind<NoRollingOffer>().As<offers::IOpenRollingOfferCommand>();
  container.Bind<NoDialADeal>().As<offers::IOpenDialADealCommand>();
  container.Bind<NoOffers>()
      .As<offers::IBannerCrmsCollectorModel, offers::IDealsMenuNotificationModel, offers::IOpenDealsMenuItemCommand,
          offers::IRollingOfferModel, offers::IDialADealModel, offers::IDealsMenuModel>();
}

const Unbuilt kOffers({
    .Bindings = {"OutOfCoinsModel", "OutOfCoinsAvailabilityHelper", "RollingOfferInstaller", "DialADealInstaller",
                 "DealsMenuInstaller"},
    .LoadingSteps = {"DialADealModel"},
    .Views = {"RollingOfferLoadingScreenPopup", "RollingOfferHomeView", "DialADealMainView", "OutOfCoinsView",
              "OutOfCoinsWinView", "OutOfCoinsWheelView", "RollingOfferOddsInfoView"},
    .StandIns = BindOffersStandIns,
});

}  // namespace
}  // namespace qs::app
