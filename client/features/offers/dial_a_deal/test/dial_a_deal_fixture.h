/*
 * Sets up the dial with fakes for the flags, bundles, payments, store, rewards and analytics, so
 * that a test can play each outside party. The constructor binds the fakes and the real
 * installers, turns the feature on and resolves the command. A test then calls Sell to fill the
 * catalog and Open to bring up the screen, and ends a purchase or a claim through the callbacks
 * that the fakes have kept. TakeErrors and TakeEvents hand out what was recorded and start afresh.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_catch_up.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/features/collectables/open_wild_cards_collection_command.h"
#include "client/features/collectables/testing/fake_collectables.h"
#include "client/features/crm/testing/fake_crm_item.h"
#include "client/features/offers/dial_a_deal/impl/dial_a_deal_model.h"
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_main_view.h"
#include "client/features/offers/open_dial_a_deal_command.h"
#include "client/features/rewards/reveal/synchronise_and_reveal_rewards_command.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/store/testing/held_store.h"
#include "client/features/store/testing/scripted_payments.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"

namespace qs::offers {

// The test completes a reload or a purchase through the members of HeldStore, and IsDisabled makes
// the device refuse purchases.
struct DialStore final : Object, store::HeldStore {
  bool IsPurchasesDisabled() const override { return IsDisabled; }
  bool IsDisabled = false;
};

// The claim's commands. The test tells when the rewards have landed and when the orbs are revealed.
struct DialRewards final : Object,
                           rewards::ISynchroniseAndRevealRewardsCommand,
                           collectables::IOpenWildCardsCollectionCommand,
                           collectables::FakeWildcardsModel,
                           app::FakeCatchUp {
  using Interfaces =
      TypeList<ISynchroniseAndRevealRewardsCommand, IOpenWildCardsCollectionCommand, IWildcardsModel, ICatchUp>;

  // The dial has to use the overload below, which also reports the reveal. A call to this one
  // fails the test.
  void Execute(rewards::RewardSeq, Vector3, CancellationToken, Action) override { FAIL() << "orbs must be revealed"; }
  void Execute(rewards::RewardSeq rewards, Vector3, rewards::RewardSourceType source, CancellationToken, bool,
               Action onLanded, Action onRevealStarted, Action onNothingToReveal) override {
    EXPECT_EQ(source, rewards::RewardSourceType::PaymentsTransaction);
    // Kept in the order of the claim, since a test checks which reward comes first.
    for (const auto& each : rewards) Claimed.push_back(each->Type);
    // Nothing runs here. The three callbacks are stored, and the test calls them in the order it
    // wants to try, which stands in for the animations.
    Landed = std::move(onLanded);
    RevealStarted = std::move(onRevealStarted);
    NothingToReveal = std::move(onNothingToReveal);
  }
  // The payload holds the callback for closing the congratulations, so the test can decide when
  // they end.
  void Execute(collectables::WildCardsCongratsPayload payload) override { Congratulations = std::move(payload); }
  bool IsFeatureEnabled() const override { return HasWildcards; }
  void FetchEverything() override { ++TimesFetched; }

  std::vector<rewards::RewardType> Claimed;
  // Empty until a claim has been made, so a test must tap the claim button before it calls one of
  // these.
  Action Landed;
  Action RevealStarted;
  Action NothingToReveal;
  std::optional<collectables::WildCardsCongratsPayload> Congratulations;
  bool HasWildcards = true;
  // Counts the calls of FetchEverything, by which the screen asks for rewards that were not
  // claimed.
  int TimesFetched = 0;  // what the player owns
};

// The whole feature on its layer, with the real wallets. The test plays the store.
class DialADealFixture : public testing::Test {
 protected:
  using Strings = std::vector<std::string>;

  DialADealFixture() {
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Instance(Make<rewards::HeldRewardsApi>()).As<api::uncollected_rewards::IRewardsApi>();
    container.Instance(Make<rewards::RewardOwners>()).AsAllInterfaces();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    // The stage has a binding of its own for this interface, which this one replaces.
    container.Instance(_bundles).As<assets::IAssetBundlesProviderModel>().Override();
    container.Instance(_payments).As<payments::IPaymentsService>();
    container.Instance(_store).As<store::IStoreModel>();
    container.Instance(_rewards).AsAllInterfaces();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    // These slots bring in the installers by name. A renamed installer has to be renamed here too.
    for (const char* each : {"AlarmScheduler", "WalletInstaller", "UncollectedRewardsModel", "CollectionAnimationModel",
                             "RefreshUncollectedRewardsAndOrbBalanceCommand", "UncollectedRewardsCollectionHelper",
                             "DialADealInstaller"}) {
      app::BindSlot(container, each);
    }
    // Comes after the bindings, so that what is created here already gets the fakes.
    Composition::Initialize(container);
    _flags->Enabled.insert("dial_a_deal_offer");
    // The index operator creates an empty entry, which is enough for the bundle to be known.
    _bundles->Bundles["dialadeal"];
    _open = container.Resolve<IOpenDialADealCommand>();
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }

  // Members of a product. Its id, and that of the store, is its price.
  static std::string Product(int price, const std::string& more = "") {
    // Product(5) gives the id "5", the store id "5" and the amount 5, so a test can tell a pack by
    // its price. The text in more is put in as further members, such as the awards.
    const std::string id = std::to_string(price);
    return R"({"id": ")" + id + R"(", "product_id": ")" + id + R"(", "price": {"amount": )" + id + "}" +
           (more.empty() ? "" : ", " + more) + "}";
  }
  // Replaces the catalog of the dial. The products keep the order given here, which lets a test
  // check that the screen sorts them by itself.
  void Sell(const Strings& products) {
    _payments->Store().UpdateStore(
        api::Read<api::payments::CatalogData>(R"({"catalogs": [{"type": "non_incremental_dial_a_deal", "products": [)" +
                                              Join(products, ",") + "]}]}"),
        {{"non_incremental_dial_a_deal"}});
    // The store's localized prices come separately from the catalog. Product 5 gets "$5", the text
    // the purchase button is expected to show.
    for (const auto& each : Get<DialADealModel>().GetStoreProducts()) {
      _payments->Store().UpdateLocalizationForProduct(each->StoreProductId(), "$" + each->ProductId(), "USD", 1);
    }
  }

  DialADealMainView& Open(std::shared_ptr<crm::ICrmItem> banner = nullptr) {
    // The command waits for the catalog, so it is spawned and the reload is dispatched by hand
    // afterwards. The other order would leave nothing to answer.
    Spawn(_open->Execute("Lobby", std::move(banner)));
    _store->Reload->Dispatch();
    _stage.WaitUntil([this] { return IsOpen(); });
    // Gives the new view two more frames before a test touches it. The dial may still not be
    // usable by then.
    _stage.Step(2);
    // The cast to a reference throws if another view is on top, so a test does not go on with the
    // wrong screen.
    return dynamic_cast<DialADealMainView&>(*_stage.Layers().GetLayer("Popups").CurrentView());
  }
  bool IsOpen() { return _stage.Views().IsViewOpen(*views::ViewDefinitions::DialADealMainView); }
  bool IsLoading() { return _stage.States().GetActiveStatus(app::UIState::ShowingLoadingPanel); }
  // The descriptions of the errors since the last time.
  Strings TakeErrors() {
    Strings errors;
    // The reports are exchanged for an empty list, so each call returns what came since the one
    // before.
    for (const auto& each : std::exchange(_stage.Errors().Reports, {})) errors.push_back(each.Reported.Description);
    return errors;
  }
  Strings TakeEvents() {
    Strings events;
    for (const auto& each : std::exchange(_analytics->Events, {})) {
      // An event reads as action, item, number and location, for example "screen_clicked increase
      // 3 at" and the view's name. A missing item or location becomes an empty string.
      events.push_back(Format("{0} {1} {2} at {3}", each.ActionType, each.ItemId.value_or(""), each.ArgumentNewValue,
                              each.Location.value_or("")));
    }
    return events;
  }

  // Declared first and therefore destroyed last, after the fixture has let go of the command and
  // the fakes.
  views::ViewStage _stage;
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> _bundles = Make<assets::FakeAssetBundlesProviderModel>();
  const std::shared_ptr<store::ScriptedPayments> _payments = Make<store::ScriptedPayments>();
  const std::shared_ptr<DialStore> _store = Make<DialStore>();
  const std::shared_ptr<DialRewards> _rewards = Make<DialRewards>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
  std::shared_ptr<IOpenDialADealCommand> _open;
};

}  // namespace qs::offers
