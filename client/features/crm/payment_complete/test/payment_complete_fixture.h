/*
 * Sets up a purchase popup with real wallets, flights and reward collection, and with fakes for
 * everything around them. Bought makes the purchase, Open shows the popup, flights gather in
 * _flying until LandAll completes them, and the held rewards API waits for the test's answers.
 * PurchaseNeighbours stands in for the other features and writes their calls, in order, into one
 * list of texts. The constructor has to bind the fakes and the slots before it initialises the
 * composition and publishes the player.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "base/text.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/charms/load_and_open_charms_command.h"
#include "client/features/charms/uncollected_rewards_view_model.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/crm/game_ui_crm_command.h"
#include "client/features/crm/payment_complete/payment_complete_location_model.h"
#include "client/features/offers/banner_crms_collector_model.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/shop/shop_perks_model.h"
#include "client/features/store/store_product_provider.h"
#include "client/features/store/transaction_result.h"
#include "client/features/store/upsale/upsale_analytics_model.h"
#include "client/features/store/upsale/upsale_event_payload.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_manager.h"

namespace qs::crm {

using api::shared::AwardType;

// Awards as the backend sends them. The player's balances in the fixture include them.
constexpr const char* kCoins = R"({"type": "coins", "award_data": {"amount": 4000}})";
// These 7 diamonds, like the 30 shards below, are the whole balance that the fixture publishes,
// while the coins are 4000 of 5000. The counters therefore end at 7, 30 and 5000.
constexpr const char* kDiamonds = R"({"type": "currency", "award_data": {"type": "diamonds", "value": 7}})";
constexpr const char* kShards = R"({"type": "currency", "award_data": {"type": "normal_shards", "value": 30}})";
constexpr const char* kFragments = R"({"type": "currency", "award_data": {"type": "owl_fragment", "value": 2}})";
constexpr const char* kCards = R"({"type": "collectables_box", "award_data": {"album_id": 1}})";
// Only tells the popup that a pack was bought. The contents come from the backend's list, which
// tests answer with BoughtPack.
constexpr const char* kPack = R"({"type": "reward_pack", "award_data": {"asset_id": "reward_pack_gold"}})";
constexpr const char* kBadge = R"({"type": "badge", "award_data": {}})";  // has no reward

// The features around the popups. Records what each was asked.
struct PurchaseNeighbours final : Object,
                                  app::ICatalogReloadManager,
                                  charms::ILoadAndOpenCharmsCommand,
                                  charms::IUncollectedRewardsViewModelFactory,
                                  collectables::IOpenCollectablesCommand,
                                  IGameUiCrmCommand,
                                  offers::IBannerCrmsCollectorModel,
                                  rewards::IShowRewardPackRevealCommand,
                                  shop::IShopPerksModel,
                                  store::IStoreProductProvider,
                                  store::IUpsaleAnalyticsModel {
  using Interfaces =
      TypeList<ICatalogReloadManager, ILoadAndOpenCharmsCommand, IUncollectedRewardsViewModelFactory,
               IOpenCollectablesCommand, IGameUiCrmCommand, IBannerCrmsCollectorModel, IShowRewardPackRevealCommand,
               IShopPerksModel, IStoreProductProvider, IUpsaleAnalyticsModel>;

  // A flag and not a count, so it shows whether the catalogs are blocked now, but not whether they
  // were unblocked twice.
  void BlockCatalogReload() override { AreCatalogsBlocked = true; }
  void UnBlockCatalogReload() override { AreCatalogsBlocked = false; }
  bool IsCatalogReloadBlocked() const override { return AreCatalogsBlocked; }
  std::shared_ptr<IPromise<>> ReloadCatalogs(std::vector<std::string>, std::vector<std::string>) override { Unused(); }
  std::shared_ptr<IPromise<>> ReloadAllCatalogs() override { Unused(); }
  Task<> StartupAsync(CancellationToken) override { Unused(); }

  void Execute(std::string source, charms::CharmsDestinationView destination) override {
    // The source is part of the record, so a test also checks who asked: "fragments from Crm".
    Calls.push_back(destination == charms::CharmsDestinationView::SHARDS ? "shards from " + source
                                                                         : "fragments from " + source);
  }
  std::shared_ptr<charms::UncollectedRewardsViewModel> CreateViewModel(rewards::RewardSeq rewards) const override {
    return std::make_shared<charms::UncollectedRewardsViewModel>(std::move(rewards));
  }
  // Drops the action without running or recording it, so a test cannot see this call.
  void Execute(Action) override {}
  void Execute(bool showsLoading, std::string source) override {
    // Other arguments give a different text, so a call with the wrong ones fails the comparison
    // instead of passing unnoticed.
    Calls.push_back(showsLoading && source.empty() ? "collectables" : "other collectables");
  }
  void Execute(std::shared_ptr<api::crm::ICrmTarget>, std::string offerId, std::string location) override {
    // Both texts are appended without a separator. A plain "end location" therefore also proves
    // that no offer id and no location were passed.
    Calls.push_back("end location" + offerId + location);
  }
  const Banners& CrmBanners() const override { Unused(); }
  void RemoveSpecialOfferCrm(const std::string& offerId) override { Calls.push_back("sold " + offerId); }
  bool Execute(std::shared_ptr<const rewards::RewardPacksPayload> payload,
               rewards::RewardPackRevealOptions options) override {
    // Records whether the reveal was told to open the collectables afterwards, which is the case
    // for a purchase with cards.
    Calls.push_back(options.ShouldOpenCollectablesHomeAfterReveal ? "reveal before collectables" : "reveal");
    Revealed = std::move(payload);
    // Kept and not called, so the reveal stays open until the test runs OnRevealed.
    OnRevealed = std::move(options.OnRewardPackRevealCompleted);
    return true;
  }
  const shop::ShopPerk& ShopPerk() const override { return Perk; }
  bool ShouldShowShopPerkTransition() const override { Unused(); }
  void SetShopPerkTransitionSeen() override { Unused(); }
  void LoadProducts() override { Unused(); }
  std::string GetCatalogTypeForProduct(api::payments::IProduct&) const override { Unused(); }
  std::string GetCatalogTypeForProductId(const std::string& productId) const override {
    // The one id that fails, for the test of an offer that cannot be opened. The default id "p1"
    // gives "catalog of p1".
    if (productId == "broken") throw Exception("no such product");
    return "catalog of " + productId;
  }
  const Products& GeneralCatalogueProducts() const override { Unused(); }
  const Products& SecondaryCatalogueProducts() const override { Unused(); }
  const OrderedMap<store::ShopCurrency, Products>& ShopProducts() const override { Unused(); }
  const std::shared_ptr<payments::StoreProduct>& DripPackageProduct() const override { Unused(); }
  bool IsCatalogueForProductLoaded(store::ShopCurrency) const override { Unused(); }
  void LogUpsaleRewards(const std::string& catalog,
                        const std::vector<std::shared_ptr<api::payments::IUpsaleAwardsInfo>>& awards) override {
    Calls.push_back("logged " + std::to_string(awards.size()) + " of " + catalog);
  }
  void LogUpsaleOpened(const std::string&) override { Unused(); }
  void LogUpsaleClosed(const std::string&) override { Unused(); }
  // Fails the test that reaches a method no completed purchase should call. Being noreturn, it
  // also lets methods with a result end without a return statement.
  [[noreturn]] static void Unused() { throw Exception("A completed purchase does not need this"); }

  std::vector<std::string> Calls;
  bool AreCatalogsBlocked = true;  // by the purchase
  std::shared_ptr<const rewards::RewardPacksPayload> Revealed;
  Action OnRevealed;
  shop::ShopPerk Perk{.CurrentTierName = "Gold"};
};

// The offer after a purchase, without its reels.
class OfferView final : public views::RootView {};

// Takes the place of the real offer's presenter. It receives the payload that OpenUpSaleCommand
// has built and keeps it for tests to inspect.
class OfferPresenter final : public views::BasePresenter<OfferView>,
                             public views::IPayloadReceiver<store::UpsaleEventPayload> {
 public:
  void SetPayload(store::UpsaleEventPayload payload) override { Payload = std::move(payload); }
  // Ends the block that the purchase popup has passed on. Without this, the catalogs would stay
  // blocked after the offer closes.
  void Dispose() override { _catalogs.UnBlockCatalogReload(); }

  store::UpsaleEventPayload Payload;

 private:
  app::ICatalogReloadManager& _catalogs = Inject<app::ICatalogReloadManager>();
};

// The popups on their layer, with the real wallets, flights and collection of rewards. The test plays the backend and
// lands the flights.
class PaymentCompleteFixture : public testing::Test {
 protected:
  using ItemType = effects::CollectionItemType;
  using Flight = effects::ICollectionAnimationModel::Payload;

  PaymentCompleteFixture() {
    // The texts go into a singleton and not into the container, so they are set apart from the
    // bindings.
    utils::ApplicationFacade::Instance().LocalizationManager =
        localisation::MakeTexts({{"POPUP:PAYMENT_PERK_DESCRIPTION", "{0} tier"}});
    Container& container = _stage.Container();
    // The fakes are bound as instances that the fixture also holds, so tests can script and
    // inspect the same objects that the real classes are given.
    container.Instance(_router).As<network::IDataRouterService>();
    container.Instance(_api).As<api::uncollected_rewards::IRewardsApi>();
    container.Instance(_owners).AsAllInterfaces();
    container.Instance(_neighbours).AsAllInterfaces();
    // Binds real steps by name. "OpenUpSaleCommand" also brings PurchaseCollection and the
    // presenters of the popups, so it is needed even by a test without an offer.
    for (const char* each :
         {"WalletInstaller", "UncollectedRewardsModel", "CollectionAnimationModel",
          "RefreshUncollectedRewardsAndOrbBalanceCommand", "UncollectedRewardsCollectionHelper", "TopBarInstaller",
          "PaymentCompleteLocationModel", "PaymentCompleteEndLocationCommand", "OpenUpSaleCommand"}) {
      app::BindSlot(container, each);
    }
    // Comes after the bindings above, so that the models it initialises can resolve the fakes.
    Composition::Initialize(container);
    _stage.Presenters().Bind<OfferView, OfferPresenter>();
    // Gives the offer's view a bare template, so that OpenUpSaleCommand can really open it.
    _stage.Bundles().Add(views::ViewDefinitions::UpsaleSlotView->LandscapeAssetPath, GrowTemplate<OfferView>());
    // Registers one target for each item type up to SpecialShards. A type with a higher value
    // would get none, so the bound must follow if the enum grows.
    for (int type = 0; type <= static_cast<int>(ItemType::SpecialShards); ++type) {
      Flights().RegisterTarget(static_cast<ItemType>(type), _stage.Canvas().Rect());
    }
    // Collects the flights instead of letting them land. The change can also announce an empty
    // payload, which is skipped.
    Flights().FlyThroughPayload().OnChange += [this](Flight flight) {
      if (flight) _flying.push_back(std::move(flight));
    };
    // What the purchase brought is in the backend's balances already.
    _router->Publish<api::shared::IPlayer>(api::Read<api::shared::Player>(
        R"({"currencies": [{"type": "coins", "value": 5000}, {"type": "gems", "value": 20},
            {"type": "diamonds", "value": 7}, {"type": "normal_shards", "value": 30}]})"));
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  effects::ICollectionAnimationModel& Flights() { return Get<effects::ICollectionAnimationModel>(); }
  // Reads the balance on display, which lags behind the backend's balance until the flights land.
  std::int64_t Counter(wallet::CurrencyType type) { return Get<wallet::IWalletsModel>().DisplayBalance(type); }
  std::int64_t CoinCounter() { return Counter(wallet::CurrencyType::Coins); }
  void LandAll() {
    // Empties the list before the first landing, so a flight that starts meanwhile is kept for the
    // next call and does not disturb the loop.
    for (const auto& each : std::exchange(_flying, {})) Flights().CompleteCollectionAnimation(each);
    // PurchaseCollection tests once a frame whether anything still flies, so the popup moves on
    // only after some frames.
    _stage.Step(2);
  }

  // Builds the awards by parsing JSON, as they would arrive from the backend: two awards become
  // {"awards": [first, second]}. The result is not const, so a test can add an offer, an offer id
  // or the resumed mark before it opens the popup.
  static std::shared_ptr<store::TransactionResult> Bought(const std::vector<std::string>& awards,
                                                          std::string type = "bundle") {
    const std::string product = R"({"awards": [)" + Join(awards, ", ") + "]}";
    return std::make_shared<store::TransactionResult>(
        store::TransactionResult{.ProductId = "p1",
                                 .ProductType = std::move(type),
                                 .Awards = api::Read<api::payments::Product>(product)->Awards});
  }
  static std::shared_ptr<payments::UpsaleOffer> Offer() {
    // Wraps an empty record, since the tests look only at whether there is an offer.
    return Make<payments::UpsaleOffer>(std::make_shared<api::payments::UpsaleOffer>());
  }

  template <class View>
  View& Open(const views::CataloguedView& popup, std::shared_ptr<const store::TransactionResult> result) {
    return _stage.OpenView<View>(popup, {.Payload = views::Payload(std::move(result))});
  }
  bool IsOpen(const views::CataloguedView& view) { return _stage.Views().IsViewOpen(*view); }

  // An uncollected pack with 100 coins. Its source has to be PaymentsTransaction, because that is
  // the one RevealPacks asks for.
  static std::shared_ptr<api::shared::IUncollectedReward> BoughtPack() {
    return std::make_shared<api::shared::UncollectedReward>(api::shared::UncollectedReward{
        .UncollectedRewardId = 1,
        .Source = api::shared::RewardSourceType::PaymentsTransaction,
        .Item = rewards::samples::Pack("reward_pack_gold", {rewards::samples::Coins(100)})});
  }

  views::ViewStage _stage;
  const std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
  const std::shared_ptr<rewards::HeldRewardsApi> _api = Make<rewards::HeldRewardsApi>();
  const std::shared_ptr<rewards::RewardOwners> _owners = Make<rewards::RewardOwners>();
  const std::shared_ptr<PurchaseNeighbours> _neighbours = Make<PurchaseNeighbours>();
  // Flights that have started and not landed yet. While one is left here, Fly keeps waiting.
  std::vector<Flight> _flying;
};

}  // namespace qs::crm
