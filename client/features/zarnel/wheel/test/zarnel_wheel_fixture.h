/*
 * Sets up the wheel feature for tests, with its real models and commands among faked neighbours.
 * The constructor binds the fakes, then the real composition steps, and finally publishes two
 * wheels and the products that sell their spins. Tests steer the fakes through their public fields
 * and settle held promises themselves, so they decide when the backend or the store answers. The
 * helpers open a view, wait until it is there and return it, or hand over the errors and events
 * recorded since the last call.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "api/bonuses/records.h"
#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_catch_up.h"
#include "client/core/app/testing/fake_clocks.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/network/push/messaging_model.h"
#include "client/features/bonuses/testing/held_bonus_backend.h"
#include "client/features/marketing/testing/recording_notifications_service.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/store/testing/held_store.h"
#include "client/features/store/testing/scripted_payments.h"
#include "client/features/zarnel/open_zarnel_wheel_command.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_model.h"
#include "client/features/zarnel/wheel/ui/zarnel_wheel_shop_view.h"
#include "client/features/zarnel/wheel/ui/zarnel_wheel_spin_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"

namespace qs::zarnel {

// The reload comes from the held store, so it lasts until a test settles it; IsDisabled plays a
// device that refuses payments.
struct WheelStore final : Object, store::HeldStore {
  bool IsPurchasesDisabled() const override { return IsDisabled; }
  bool IsDisabled = false;
};

// One object stands in for several neighbours, so a test finds their switches and records in one
// place. The reveal command is not among its Interfaces, because a composition step binds that one
// too and the fixture has to override it.
struct WheelNeighbours final : Object,
                               analytics::IInteractionAnalyticsModel,
                               app::FakeCatchUp,
                               network::push::IMessagingModel,
                               rewards::FakeAllocatedItemsModel,
                               rewards::IShowRewardPackRevealCommand {
  using Interfaces = TypeList<IInteractionAnalyticsModel, ICatchUp, IMessagingModel, IAllocatedItemsModel>;

  void StartRecording(const std::string&, std::source_location) override {}
  void StopRecording() override {}
  void FetchEverything() override { ++TimesFetched; }
  void Connect() override {}
  void Disconnect() override {}
  bool IsConnectedAndSubscribed() const override { return IsConnected; }

  // Copies Held into the list that the models read. Until this runs, a change to Held has no
  // effect on them, just as a grant on the backend is unknown to the client before it fetches.
  std::shared_ptr<IPromise<>> UpdateAllocatedItems() override {
    // Fails before SetItems, so the earlier list stays as it was.
    if (AreItemsLost) return FailedPromise("no items");
    rewards::AllocatedItemList items;
    for (const auto& each : Held) {
      const auto item = std::make_shared<api::shared::AllocatedItem>();
      item->AllocatedItemId = each;
      items.push_back(item);
    }
    SetItems(std::move(items));
    return FulfilledPromise();
  }

  // Records the reveal without showing one. It neither calls nor drops the completion callback, so
  // the code that waits for the reveal goes on when a test runs AfterReveal.
  bool Execute(std::shared_ptr<const rewards::RewardPacksPayload> payload,
               rewards::RewardPackRevealOptions options) override {
    // Reports that there is nothing to reveal, and leaves Revealed and AfterReveal untouched.
    if (!HasReveal) return false;
    Revealed = payload->Collections().size();
    AfterReveal = std::move(options.OnRewardPackRevealCompleted);
    return true;
  }

  std::vector<std::string> Held;  // the items that the player has on the backend
  bool AreItemsLost = false;      // their list cannot be fetched
  bool IsConnected = true;
  bool HasReveal = true;
  std::size_t Revealed = 0;  // kinds of orbs
  // Empty until a reveal has been accepted.
  Action AfterReveal;
  int TimesFetched = 0;  // what the player owns
};

// The whole feature with the real bonuses and the real wallets. There are two wheels: "gold" has two rings and is
// followed by "silver", which has one. The items with the same names pay for their spins.
class ZarnelWheelFixture : public testing::Test {
 protected:
  using Strings = std::vector<std::string>;
  using BonusList = network::RecordList<api::bonuses::IBonus>;

  // In each ring the chances add up to 1: 0.7, 0.2 and 0.1 outside, 0.6 and 0.4 inside. "silver"
  // has no tag, no following wheel and a single reward, so it covers the opposite branches of
  // "gold". Both wheels end one hour after the time to which the constructor sets the clock.
  static constexpr const char* kWheels = R"([
    {"type": "item_consume_bonus", "id": 7, "subtype": "gold", "tag": "vip", "retrigger_subtype": "silver",
     "banner_text": "Spin for gold", "allocated_item": {"allocated_item_id": "gold"}, "end_ts": "2030-01-01T01:00:00Z",
     "rewards": [
       {"type": "random", "value": [
         {"chance": 0.7, "reward": {"type": "coins", "value": 500}},
         {"chance": 0.2, "reward": {"type": "coins", "value": 800}},
         {"chance": 0.1, "reward": {"type": "coins", "value": 900}}]},
       {"type": "random", "value": [
         {"chance": 0.6, "reward": {"type": "gems", "value": 5}},
         {"chance": 0.4, "reward": {"type": "reward_pack", "value": {"asset_id": "rare", "name": "Rare Orb"}}}]}]},
    {"type": "item_consume_bonus", "id": 8, "subtype": "silver",
     "allocated_item": {"allocated_item_id": "silver"}, "end_ts": "2030-01-01T01:00:00Z",
     "rewards": [{"type": "random", "value": [{"chance": 1, "reward": {"type": "coins", "value": 100}}]}]}])";
  // Matches the third outer segment of "gold", the one with 900 coins.
  static constexpr const char* kCoins = R"({"type": "coins", "value": 900})";
  // Matches the second inner segment of "gold", since reward packs are compared by asset id.
  static constexpr const char* kOrb = R"({"type": "reward_pack", "value": {"asset_id": "rare", "name": "Rare Orb"}})";

  ZarnelWheelFixture() {
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Instance(_rewardsApi).As<api::uncollected_rewards::IRewardsApi>();
    container.Instance(Make<rewards::RewardOwners>()).AsAllInterfaces();
    container.Instance(_backend).As<api::IHttpClient, api::IReadableHttpClientConfiguration>();
    container.Bind<marketing::RecordingNotificationsService>().As<marketing::INotificationsService>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_clocks).As<app::IServerTimeProvider, app::ITimeManager>();
    container.Instance(_payments).As<payments::IPaymentsService>();
    container.Instance(_store).As<store::IStoreModel>();
    container.Instance(_near).AsAllInterfaces();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    // These are the real steps, bound by name. The bindings above supply what they need from
    // outside the feature.
    for (const char* each :
         {"AlarmScheduler", "WalletInstaller", "UncollectedRewardsModel", "CollectionAnimationModel",
          "RefreshUncollectedRewardsAndOrbBalanceCommand", "UncollectedRewardsCollectionHelper", "BonusesInstaller",
          "ShowRewardPackRevealCommand", "ZarnelWheelBonusModel", "ZarnelWheelInstaller"}) {
      app::BindSlot(container, each);
    }
    // Has to follow the loop, which has just bound the real reveal command that this replaces.
    container.Instance(std::shared_ptr<rewards::IShowRewardPackRevealCommand>(_near)).Override();
    // All bindings have to be in place by now. The wheels and products come after it, so that they
    // reach models that are already set up.
    Composition::Initialize(container);
    _flags->Enabled.insert("feature_zarnel_wheel");
    // One hour before the wheels' end_ts, so both are still running when a test begins.
    _clocks->Clock.Resync(DateTime::ParseIso("2030-01-01T00:00:00Z"));
    Receive(kWheels);
    Sell({"gold", "silver"});
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  ZarnelWheelModel& Model() { return Get<ZarnelWheelModel>(); }

  // The backend's list of bonuses.
  void Receive(const std::string& bonuses) {
    // The new list takes the place of the old one: "[]" leaves the player without wheels.
    Get<network::IDataRouterService>().Publish<BonusList>(*api::Read<BonusList>(bonuses));
  }
  // Products that grant these items.
  void Sell(const Strings& items) {
    // Builds one product for each item, so "gold" becomes "buy gold", which grants 1 coin and the
    // item "gold". The coin comes first, so the item has to be found among several awards.
    Strings products;
    for (const auto& each : items) {
      products.push_back(R"({"id": "buy )" + each + R"(", "product_id": "buy )" + each +
                         R"(", "awards": [{"type": "coins", "award_data": {"amount": 1}}, {"type": "allocated_item",
                                "award_data": {"allocated_item_id": ")" +
                         each + R"("}}]})");
    }
    // Replaces the whole catalog: Sell({"silver"}) takes "gold" off sale, and an empty list leaves
    // a catalog without products.
    _payments->Store().UpdateStore(
        api::Read<api::payments::CatalogData>(R"({"catalogs": [{"type": "special_wheel", "products": [)" +
                                              Join(products, ",") + "]}]}"),
        {{"special_wheel"}});
  }

  void Open(const std::string& wheel, bool isRetriggered = false) {
    // Resolves a new command each time, as the binding is transient. It returns while the command
    // may still be loading.
    _stage.Container().Resolve<IOpenZarnelWheelCommand>()->Execute(wheel, "Lobby", isRetriggered);
  }
  // Needs a wheel that is on sale and whose item is not in Held; with the item, the spin would
  // open and the wait for the shop could not succeed.
  ZarnelWheelShopView& OpenShop(const std::string& wheel = "gold", bool isRetriggered = false) {
    Open(wheel, isRetriggered);
    _store->Reload->Dispatch();
    _stage.WaitUntil([this] { return IsOpen(views::ViewDefinitions::ZarnelWheelShop); });
    // The answer comes once the shop is open and repeats the same two wheels, so the shop goes on
    // with unchanged bonuses.
    _backend->Answer(R"({"bonuses": )" + std::string(kWheels) + "}");
    _stage.Step(2);
    return Current<ZarnelWheelShopView>();
  }
  ZarnelWheelSpinView& OpenSpin(const std::string& wheel = "gold") {
    // Makes this wheel's item the one thing the player holds, which leads the command to the spin
    // instead of the shop. Items that a test had put there before are gone.
    _near->Held = {wheel};
    Open(wheel);
    // Settles the reload, which would otherwise stay under way behind the open view.
    _store->Reload->Dispatch();
    _stage.WaitUntil([this] { return IsOpen(views::ViewDefinitions::ZarnelWheelSpinView); });
    _stage.Step(2);
    return Current<ZarnelWheelSpinView>();
  }
  template <class View>
  View& Current() {
    // The cast to a reference throws if the current popup is of another class, so a test stops
    // there instead of using the wrong view.
    return dynamic_cast<View&>(*_stage.Layers().GetLayer("Popups").CurrentView());
  }
  bool IsOpen(const views::CataloguedView& view) { return _stage.Views().IsViewOpen(*view); }
  bool IsLoading() { return _stage.States().GetActiveStatus(app::UIState::ShowingLoadingPanel); }

  // The descriptions of the errors since the last time. Dismisses their popups.
  Strings TakeErrors() {
    Strings errors;
    // The record is emptied before the callbacks run, so an error that a callback reports is kept
    // for the next call.
    for (const auto& each : std::exchange(_stage.Errors().Reports, {})) {
      errors.push_back(each.Reported.Description);
      if (each.Callback) each.Callback();
    }
    return errors;
  }
  Strings TakeEvents() {
    Strings events;
    for (const auto& each : std::exchange(_analytics->Events, {})) {
      // Gives, for example, "zarnel_wheel_spin_shown 7 gold at PaymentResumption". A missing value
      // becomes an empty string, but the spaces around it stay.
      events.push_back(Format("{0} {1} {2} at {3}", each.ActionType, each.ItemId.value_or(""),
                              each.AdditionalData.value_or(""), each.Location.value_or("")));
    }
    return events;
  }

  // Declared first and therefore destroyed last, after the fixture has let go of its own pointers
  // to the fakes.
  views::ViewStage _stage;
  const std::shared_ptr<bonuses::HeldBonusBackend> _backend = Make<bonuses::HeldBonusBackend>();
  const std::shared_ptr<rewards::HeldRewardsApi> _rewardsApi = Make<rewards::HeldRewardsApi>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<app::FakeClocks> _clocks = Make<app::FakeClocks>();
  const std::shared_ptr<store::ScriptedPayments> _payments = Make<store::ScriptedPayments>();
  const std::shared_ptr<WheelStore> _store = Make<WheelStore>();
  const std::shared_ptr<WheelNeighbours> _near = Make<WheelNeighbours>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
};

}  // namespace qs::zarnel
