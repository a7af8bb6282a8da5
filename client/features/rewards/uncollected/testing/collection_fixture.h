/*
 * Sets up the real collection code in a container and surrounds it with fakes that the test
 * controls. A test loads a list, starts a collection, answers the held request and then lands the
 * recorded flights by index. HeldRewardsApi keeps the open requests, RewardOwners logs what other
 * features receive, and the fixture ties both to the container. Answers go to the newest request,
 * so a request has to be made before it can be answered.
 */
#pragma once

#include <gmock/gmock.h>

#include <deque>
#include <string>
#include <vector>

#include "api/runtime/reader.h"
#include "api/uncollected_rewards/client.h"
#include "api/uncollected_rewards/records.h"
#include "base/completion_source.h"
#include "base/promise_utils.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/audio/testing/make_audio_manager.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/bonuses/testing/fake_zarnel_bonus_model.h"
#include "client/features/collectables/testing/fake_collectables.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/liveops/testing/fake_live_ops_model.h"
#include "client/features/rewards/allocated_items/allocated_items_time_extension_model.h"
#include "client/features/rewards/card_collection.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/wallet/wallets_model.h"
#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/gui/views/testing/fake_orientation_manager.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "engine/scene/game_object.h"
#include "engine/testing/stage.h"

namespace qs::rewards {

// The requests wait until the test answers them.
struct HeldRewardsApi final : Object, api::uncollected_rewards::IRewardsApi {
  using List = std::shared_ptr<api::uncollected_rewards::IUncollectedRewardsData>;
  using Collected = std::shared_ptr<api::uncollected_rewards::IRewardsCollectedData>;

  // The token is ignored, so cancelling does not settle the task; only the test does.
  Task<List> GetUncollectedRewards(CancellationToken) override { return Lists.emplace_back().GetTask(); }
  Task<Collected> CollectRewards(std::vector<std::int64_t> ids, CancellationToken) override {
    // Recorded before any answer, so Sent also shows requests that later fail or stay open.
    Sent.push_back(std::move(ids));
    return Collects.emplace_back().GetTask();
  }

  // These answer the latest request.
  void AnswerList(std::vector<std::shared_ptr<IUncollectedReward>> rewards) {
    using api::uncollected_rewards::UncollectedRewardsData;
    // Needs at least one earlier request, since back() on an empty deque is undefined.
    Lists.back().TrySetResult(
        std::make_shared<UncollectedRewardsData>(UncollectedRewardsData{.UncollectedRewards = std::move(rewards)}));
  }
  void AnswerCollect(const std::string& json) {
    Collects.back().TrySetResult(api::Read<api::uncollected_rewards::RewardsCollectedData>(json));
  }
  // With the player's new balance.
  void AnswerCollect(std::int64_t coins) {
    // For 250 this builds {"user": {"currencies": [{"type": "coins", "value": 250}]}}, so the
    // reply mentions no other currency.
    AnswerCollect(R"({"user": {"currencies": [{"type": "coins", "value": )" + std::to_string(coins) + "}]}}");
  }

  // Settling a request can make the model send another at once. A deque leaves references to
  // existing elements valid when one is appended, whereas a vector could move the source that is
  // still being settled.
  std::deque<CompletionSource<List>> Lists;
  std::deque<CompletionSource<Collected>> Collects;
  std::vector<std::vector<std::int64_t>> Sent;
};

// The features that own the rewards which are not currencies. Records what each was given.
struct RewardOwners final : Object,
                            IAllocatedItemsTimeExtensionModel,
                            ICardCollection,
                            bonuses::FakeZarnelBonusModel,
                            collectables::FakeCollectablesModel,
                            collectables::FakeAlbumCardsModel,
                            liveops::FakeLiveOpsModel,
                            zarnel::IZarnelStrikesAsyncRewardsModel {
  using Interfaces = TypeList<IAllocatedItemsTimeExtensionModel, ICardCollection, IZarnelBonusModel, ICollectablesModel,
                              ICollectablesAlbumCardsModel, ILiveOpsModel, IZarnelStrikesAsyncRewardsModel>;

  // Logs the call only, not how many items came with it.
  void AllocatedItemsCollected(const RewardSeq&) override { Given.push_back("items"); }
  void IncrementStackCount(int count) override { Given.push_back("bonuses " + std::to_string(count)); }
  void SynchroniseBoxes(Seq<std::shared_ptr<api::shared::ICollectablesBoxAward>> awards) override {
    // Two awards are logged as "boxes 2".
    Given.push_back("boxes " + std::to_string(awards.ToVector().size()));
  }
  void SetCardsAvailable(bool areAvailable) {
    // The state changes before the event is raised, so a listener that asks for it sees the new
    // value.
    SetAvailable(areAvailable);
    AvailabilityChanged();
  }
  bool IsAvailable() const override { return Available.Value()->IsAvailable(); }
  // Returns what the test has set; adding boxes does not raise it.
  int CountUnopenedBoxes() const override { return UnopenedBoxes; }
  void AddBoxes(Seq<std::shared_ptr<api::shared::ICollectablesBoxAward>> boxes) override {
    // Logged just like a synchronisation, so Given cannot tell the two apart.
    SynchroniseBoxes(std::move(boxes));
  }
  // Leaves the entry "fetched boxes" in Given, the same as a direct fetch.
  void RefreshBoxes() override { GetBoxes(); }
  void AddWildCards(Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>> wildCards) override {
    Given.push_back("wildcards " + std::to_string(wildCards.ToVector().size()));
  }
  void OpenHome() override { Given.push_back("a visit"); }
  void OnHomeButtonClickedInReveal() override { Given.push_back("a click"); }
  bool IsFeatureEnabled() const override { return false; }

  const std::vector<std::shared_ptr<AllocatedItemTimeExtension>>& TimeExtensions() const override { Unused(); }
  std::shared_ptr<IPromise<>> GetBoxes() override {
    Given.push_back("fetched boxes");
    return FulfilledPromise();
  }

  void Startup() override { Unused(); }
  const collectables::CollectablesManager& Data() const override { Unused(); }
  Task<> Refresh() override { return Task<>::FromResult(); }
  void MarkTimeExtensionHandled(std::shared_ptr<AllocatedItemTimeExtension>) override { Unused(); }
  // Throws, so a test fails if the code under test starts to rely on one of these members. Being
  // noreturn, it also lets functions that return a reference end without a return statement.
  [[noreturn]] static void Unused() { throw Exception("A collection does not need this"); }

  std::vector<std::string> Given;
  int UnopenedBoxes = 0;
};

// The real rewards model, wallets and fly-in model. The test plays the backend and lands the flights.
class CollectionFixture : public testing::Test {
 protected:
  using Flight = effects::ICollectionAnimationModel::Payload;
  using ItemType = effects::CollectionItemType;
  using Source = RewardSourceType;

  // Binds the fakes and the real features first, then initializes the composition, and only then
  // uses the animation model, which comes out of the container.
  CollectionFixture() {
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Bind<app::FakeUIStateModel>().As<app::IUIStateModel>();
    container.Instance(_api).As<api::uncollected_rewards::IRewardsApi>();
    // One object answers for all these features, so Given shows the order of calls across them.
    container.Instance(_owners).AsAllInterfaces();
    container.Instance(_errors).As<errors::IErrorReporter>();
    // Both interfaces lead to the same fake, so the side that restarts and the side that is
    // notified share one state.
    container.Instance(_restarts).As<app::IRestartManager, app::IRestartNotifier>();
    container.Instance(_views).As<views::IQuellstarViewManager>();
    container.Instance(_orientation).As<views::IQuellstarOrientationManager>();
    _stage.Container().Instance(audio::MakeAudioManager());
    for (const char* each : {"WalletInstaller", "UncollectedRewardsModel", "CollectionAnimationModel",
                             "RefreshUncollectedRewardsAndOrbBalanceCommand", "UncollectedRewardsCollectionHelper",
                             "CurrencyCollectionHelper"}) {
      app::BindSlot(container, each);
    }
    Composition::Initialize(container);
    // Gives each item type from 0 up to SpecialShards a target, all at the canvas. A type added
    // after SpecialShards would get none until the bound is moved.
    for (int type = 0; type <= static_cast<int>(ItemType::SpecialShards); ++type) {
      Animations().RegisterTarget(static_cast<ItemType>(type), _stage.Canvas().Rect());
    }
    // Keeps each flight in the order of its start, so that the test can land it later.
    Animations().FlyThroughPayload().OnChange += [this](Flight flight) { _flights.push_back(std::move(flight)); };
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  IUncollectedRewardsModel& Model() { return Get<IUncollectedRewardsModel>(); }
  effects::ICollectionAnimationModel& Animations() { return Get<effects::ICollectionAnimationModel>(); }

  // Pass {} as the id for a reward that the backend sent without one.
  static std::shared_ptr<IUncollectedReward> Entry(std::optional<std::int64_t> id, std::shared_ptr<IReward> item,
                                                   Source source = Source::Crm, std::string linkedId = "") {
    return std::make_shared<api::shared::UncollectedReward>(api::shared::UncollectedReward{
        .UncollectedRewardId = id, .Source = source, .LinkedId = std::move(linkedId), .Item = std::move(item)});
  }
  static std::shared_ptr<IReward> CollectibleOf(std::string event) {
    const api::shared::LiveOpsCollectible collectible{.EventInternalName = std::move(event)};
    return samples::MakeReward<api::shared::LiveOpsCollectibleReward>(
        RewardType::LiveopsCollectible, std::make_shared<api::shared::LiveOpsCollectible>(collectible));
  }
  static std::vector<std::int64_t> Ids(const UncollectedRewardSeq& rewards) {
    // A missing id becomes 0, so ids 3 and none read as 3, 0. Avoid 0 as a real id in tests, as
    // the two would look alike.
    return rewards.Select([](const auto& each) { return each->UncollectedRewardId.value_or(0); }).ToVector();
  }

  // These answer the latest request.
  void AnswerList(std::vector<std::shared_ptr<IUncollectedReward>> rewards) { _api->AnswerList(std::move(rewards)); }
  // The default reply sets all four currencies that Counters reads, which in its order are 100,
  // 20, 3 and 4.
  void AnswerCollect(const std::string& json = R"({"user": {"currencies": [{"type": "coins", "value": 100},
      {"type": "gems", "value": 20}, {"type": "zarnel", "value": 3}, {"type": "diamonds", "value": 4}]}})") {
    _api->AnswerCollect(json);
  }
  void Load(std::vector<std::shared_ptr<IUncollectedReward>> rewards) {
    // The request has to come first, because the answer goes to the latest one. The promise is
    // dropped; a test that needs it makes the two calls itself.
    Model().GetUncollectedRewards();
    AnswerList(std::move(rewards));
  }

  // Coins, gems, Zarnel and diamonds.
  std::vector<std::int64_t> Counters() {
    using enum wallet::CurrencyType;
    // Reads the balance on display, which is what the player sees on the counters.
    const auto& shown = Get<wallet::IWalletsModel>().DisplayBalance();
    return {shown.at(Coins), shown.at(Gems), shown.at(Zarnel), shown.at(Diamonds)};
  }
  std::vector<ItemType> Flown() const {
    // Flights that have landed stay in the result, since nothing is taken out of _flights.
    return Seq(_flights).Select([](const Flight& each) { return each->CollectionItemType; }).ToVector();
  }
  // The index counts flights from 0 in the order they started. If that flight has not started,
  // at() throws std::out_of_range.
  void Land(std::size_t index) { Animations().CompleteCollectionAnimation(_flights.at(index)); }

  // Declared first and so destroyed last: the flights and the fixture's own references to the
  // fakes are released before the container goes.
  Stage _stage;
  const std::shared_ptr<HeldRewardsApi> _api = Make<HeldRewardsApi>();
  const std::shared_ptr<RewardOwners> _owners = Make<RewardOwners>();
  const std::shared_ptr<errors::RecordingErrorReporter> _errors = Make<errors::RecordingErrorReporter>();
  const std::shared_ptr<app::FakeRestartManager> _restarts = Make<app::FakeRestartManager>();
  const std::shared_ptr<views::RecordingViewManager> _views = Make<views::RecordingViewManager>();
  const std::shared_ptr<views::FakeOrientationManager> _orientation = Make<views::FakeOrientationManager>();
  std::vector<Flight> _flights;
};

}  // namespace qs::rewards
