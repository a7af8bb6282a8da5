/*
 * Stands in for the features that the lobby's offer buttons and panels talk to, so that tests can
 * switch them by setting plain fields. FakeOfferFeatures creates the fakes and registers them in
 * the container in place of the real models; FakeDealsMenu is not among them and has to be
 * registered separately. A test puts an offer into the deals menu with a delivery method built by
 * the JSON helpers, and the update event then makes the presenters look again. Commands do no work
 * but append a line to Calls, which lets tests check their order as well.
 */
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "base/completion_source.h"
#include "base/container.h"
#include "client/features/bonuses/testing/fake_zarnel_bonus_model.h"
#include "client/features/crm/testing/fake_crm_item.h"
#include "client/features/golden_cases/golden_cases_model.h"
#include "client/features/marketing/intercom_service.h"
#include "client/features/marketing/testing/fake_support_chat.h"
#include "client/features/offers/banner_crms_collector_model.h"
#include "client/features/offers/deals_menu/crm_banner_data.h"
#include "client/features/offers/deals_menu_notification_model.h"
#include "client/features/offers/dial_a_deal_model.h"
#include "client/features/offers/open_deals_menu_item_command.h"
#include "client/features/offers/rolling_offer_model.h"
#include "client/features/shop/testing/idle_open_shop_commands.h"
#include "client/features/wallet/trade/diamond_trade_analytics_model.h"
#include "client/features/wallet/trade/trade_diamond_command.h"
#include "client/features/zarnel/zarnel_wheel_bonus_model.h"
#include "client/features/zarnel/zarnel_wheel_model.h"

// The features behind the lobby's offer buttons, support-chat button and mini-games panel.
namespace qs::lobby {

// Delivery methods, as the backend sends them.
inline std::string ImageBanner(const std::string& buttonAssetId = "") {
  // A blank asset id makes DealButtonPresenter use its default button instead of loading a bundle.
  return R"({"type": "in_lobby_image_special_offer_banner", "button_asset_id": ")" + buttonAssetId + R"("})";
}
// The target is inserted without quotes because it has to be a JSON object already, such as the
// result of UiTarget: DirectBanner(UiTarget("a", "b")) nests {"type": "game_ui", "ui_element":
// "a", "element_id": "b"} under "target".
inline std::string DirectBanner(const std::string& target) {
  return R"({"type": "in_lobby_direct_special_offer_banner", "target": )" + target + "}";
}
inline std::string UiTarget(const std::string& element, const std::string& id = "") {
  return R"({"type": "game_ui", "ui_element": ")" + element + R"(", "element_id": ")" + id + R"("})";
}

// Keeps the banners by offer id and plays three roles on the same state: the collector that
// presenters listen to, the store of opened marks and the command that opens an offer.
class FakeDealsMenu final : public Object,
                            public offers::IBannerCrmsCollectorModel,
                            public offers::IDealsMenuNotificationModel,
                            public offers::IOpenDealsMenuItemCommand {
 public:
  using Interfaces = TypeList<IBannerCrmsCollectorModel, IDealsMenuNotificationModel, IOpenDealsMenuItemCommand>;
  using State = offers::DealsMenuNotificationState;

  // Replaces a banner that has the same offer id. The event is raised last, so listeners already
  // find the new banner and its time left. The returned item is the one in the menu, so a test can
  // change it later.
  std::shared_ptr<crm::FakeCrmItem> Add(const std::string& offerId, const std::string& deliveryMethod,
                                        TimeSpan timeLeft = TimeSpan::FromHours(3)) {
    const auto item = std::make_shared<crm::FakeCrmItem>(offerId, deliveryMethod);
    item->Left = timeLeft;
    _banners[offerId] = Make<offers::CrmBannerData>(item);
    CrmItemsUpdated();
    return item;
  }
  // Raises the event even if the id is unknown. The opened mark stays, so an offer added again
  // under the same id still reads as Opened.
  void Remove(const std::string& offerId) {
    _banners.erase(offerId);
    CrmItemsUpdated();
  }

  const Banners& CrmBanners() const override { return _banners; }
  void RemoveSpecialOfferCrm(const std::string& offerId) override { Remove(offerId); }
  State GetDealsMenuNotificationState(const std::string& offerId) const override {
    return _opened.contains(offerId) ? State::Opened : State::UnSeen;
  }
  void SetDealsMenuNotificationStateToOpened(const std::string& offerId) override {
    _opened.insert(offerId);
    Calls.push_back("seen " + offerId);
  }
  void Execute(std::shared_ptr<crm::ICrmItem> item) override {
    // A null item is accepted and recorded as "open nothing".
    Calls.push_back("open " + (item ? item->Crm()->OfferId : "nothing"));
  }

  std::vector<std::string> Calls;

 private:
  Banners _banners;
  std::set<std::string> _opened;
};

// Implements any feature interface that has these two queries. With IsOn true and HasBundle false
// the feature is enabled but cannot be opened from a banner, which tells the two queries apart.
template <class Feature>
struct FakeBannerTarget final : Object, Feature {
  using Interfaces = TypeList<Feature>;
  bool IsFeatureEnabled() const override { return IsOn; }
  bool CanOpenFromBanner() const override { return IsOn && HasBundle; }
  bool IsOn = false;
  bool HasBundle = true;
};

struct FakeRollingOffer final : Object, offers::IRollingOfferModel {
  using Interfaces = TypeList<IRollingOfferModel>;
  bool IsRollingOfferEnabled() const override { return IsOn; }
  DateTime EndTime() const override { return End; }
  bool IsOn = false;
  // The latest possible time, so the offer does not run out unless a test sets an end.
  DateTime End = DateTime::kMax;
};

struct FakeWheels final : Object, zarnel::IZarnelWheelModel, zarnel::IZarnelWheelBonusModel {
  using Interfaces = TypeList<IZarnelWheelModel, IZarnelWheelBonusModel>;
  bool IsZarnelWheelEnabled() const override { return IsOn; }
  bool SpinResumptionPending() const override { return false; }
  std::string ResumptionBonusSubType() const override { return {}; }
  void PendingSpinShown() override {}
  std::shared_ptr<api::bonuses::IItemConsumeBonus> GetBonus(const std::string& subtype) const override {
    // An unknown subtype gives null, the case in which the direct-offer presenter reports an error
    // and shows no wheel.
    return Bonuses.contains(subtype) ? Bonuses.at(subtype) : nullptr;
  }
  std::shared_ptr<api::bonuses::IItemConsumeBonus> GetBonusByAllocatedItem(const std::string&) const override {
    return nullptr;
  }
  bool IsOn = false;
  std::map<std::string, std::shared_ptr<api::bonuses::IItemConsumeBonus>> Bonuses;
};

class LobbyMiniGamesPresenter;

// The hold-and-spin bonus with its diamond trade. The test gives the player's answer and completes the skip.
struct FakeHoldAndSpin final : Object,
                               bonuses::FakeZarnelBonusModel,
                               wallet::ITradeDiamondBonusCommand,
                               wallet::IDiamondTradeAnalyticsModel,
                               shop::IdleOpenShopCommands {
  using Interfaces =
      TypeList<IZarnelBonusModel, ITradeDiamondBonusCommand, IDiamondTradeAnalyticsModel, IOpenShopCommands>;

  Task<> SkipBonusCooldownTime() override {
    Calls.push_back("skip");
    // Every call hands out the task of the same Skip source, so the caller waits until the test
    // completes it.
    return Skip.GetTask();
  }
  std::shared_ptr<IPromise<wallet::DiamondTradeStatus>> Execute(std::int64_t cost, bool) override {
    Calls.push_back("ask " + std::to_string(cost));
    // Each question gets a new promise, and Answer refers to the latest one. It is null until the
    // first question, so a test must trigger Execute before it answers.
    return Answer = Make<Promise<wallet::DiamondTradeStatus>>();
  }
  Task<wallet::DiamondTradeStatus> ExecuteAsync(std::int64_t, CancellationToken,
                                                std::shared_ptr<const views::ViewDefinition>) override {
    // Throws so that a switch to the asynchronous way of asking shows up in a test instead of
    // waiting for an answer that nobody gives.
    throw Exception("The lobby does not ask this way");
  }
  void LogGetMoreClicked(const std::string& location) override { Calls.push_back("get more " + location); }
  void LogGetMoreClickedFromUrv(const std::string&) override {}
  void OpenDefault() override { Calls.push_back("shop"); }
  void OpenInTab(shop::ShopTab tab) override {
    Calls.push_back(tab == shop::ShopTab::Diamonds ? "diamond shop" : "shop");
  }

  std::shared_ptr<Promise<wallet::DiamondTradeStatus>> Answer;
  CompletionSource<> Skip;
  std::vector<std::string> Calls;
};

// All but the deals menu, switched off at first.
struct FakeOfferFeatures {
  // The fakes exist before this body runs, because their member initialisers come first. Each of
  // the five is registered under all its interfaces and overrides what the container had.
  explicit FakeOfferFeatures(Container& container) {
    [&](const auto&... each) { (container.Instance(each).AsAllInterfaces().Override(), ...); }(
        DialADeal, GoldenCases, RollingOffer, Wheels, Chat);
    // The client itself trades diamonds already.
    container.Instance(Bonus).AsAllInterfaces().OnlyInto<LobbyMiniGamesPresenter>();
  }

  // The pointer is const, so a test cannot swap a fake after the container has received it, while
  // the fields of the fake stay changeable.
  template <class T>
  using Fake = const std::shared_ptr<T>;
  Fake<FakeBannerTarget<offers::IDialADealModel>> DialADeal = Make<FakeBannerTarget<offers::IDialADealModel>>();
  Fake<FakeBannerTarget<golden_cases::IGoldenCasesModel>> GoldenCases =
      Make<FakeBannerTarget<golden_cases::IGoldenCasesModel>>();
  Fake<FakeRollingOffer> RollingOffer = Make<FakeRollingOffer>();
  Fake<FakeWheels> Wheels = Make<FakeWheels>();
  Fake<marketing::FakeSupportChat> Chat = Make<marketing::FakeSupportChat>();
  Fake<FakeHoldAndSpin> Bonus = Make<FakeHoldAndSpin>();
};

}  // namespace qs::lobby
