/*
 * Tests the helper together with the rewards model on top of a fake API, recorded flights and fake
 * owners. A test loads a list, starts a collect, answers or fails the pending request by hand, and
 * then lands single flights to see when a counter moves. Counters() lists coins, gems, zarnel and
 * diamonds in that order, whose full balances after AnswerCollect() are 100, 20, 3 and 4; orbs are
 * counted apart, through ShownOrbs().
 */
#include "base/disposable_promise.h"
#include "client/core/network/api_exception.h"
#include "client/features/fly_ins/currency_collection_animation_utility.h"
#include "client/features/missions/mission.h"
#include "client/features/rewards/uncollected/currency_collection_helper.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::rewards {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class CollectionHelperTest : public CollectionFixture {
 protected:
  using Outcome = IUncollectedRewardsCollectionHelper::Outcome;
  static constexpr Vector3 kButton{10, 20};

  // In the opposite order to that in which they fly.
  void LoadCurrencies() {
    Load({Entry(1, samples::Currency("diamonds")), Entry(2, samples::Value(RewardType::Zarnel, 1)),
          Entry(3, samples::Gems()), Entry(4, samples::Coins())});
  }
  Outcome CollectAll(Vector3 position, bool skipPacks = false) {
    return _helper->Collect(Model().UncollectedRewards(), position, skipPacks);
  }
  // The slot is on the heap because the callback may outlive this call. It is read right away, so
  // the outcome has to be fulfilled already; null means that the collect brought no packs.
  static std::shared_ptr<const RewardPacksPayload> PacksOf(const Outcome& outcome) {
    EXPECT_EQ(outcome->State(), PromiseState::Fulfilled);
    const auto payload = std::make_shared<std::shared_ptr<const RewardPacksPayload>>();
    outcome->Then([payload](const UncollectedRewardsCollectionResult& result) { *payload = result.Payload; });
    return *payload;
  }
  // The code decides what the player sees: 82 counts as a conflict, 7 as an ordinary refusal.
  void FailCollect(int code) {
    _api->Collects.back().TrySetException(std::make_exception_ptr(network::ApiException(code, "refused")));
  }
  std::int64_t ShownOrbs() { return Get<wallet::IUncollectedOrbWalletModel>().DisplayBalance().Value(); }

  const std::shared_ptr<IUncollectedRewardsCollectionHelper> _helper =
      _stage.Container().Resolve<IUncollectedRewardsCollectionHelper>();
};

TEST_F(CollectionHelperTest, FiltersTheLiveList) {
  const auto objective = std::make_shared<missions::Objective>(missions::Objective{.InstanceId = "a"});
  // Reward 3 has the right link but the wrong source, and reward 4 belongs to an event that isn't
  // running, so neither can pass the filters below.
  Load({Entry(1, samples::Coins(), Source::Objective, "a"), Entry(2, samples::Coins(), Source::Objective, "b"),
        Entry(3, samples::Coins(), Source::Crm, "a"), Entry(4, CollectibleOf("over"), Source::Objective, "a"),
        Entry(5, CollectibleOf("running"), Source::Ads)});
  // No filter is set yet, so the helper sees nothing of the objective, and its collect ends
  // without a request.
  EXPECT_TRUE(_helper->AreAllRewardsCollected(*objective));
  EXPECT_EQ(PacksOf(_helper->Collect(*objective)), nullptr);
  EXPECT_THAT(_api->Sent, IsEmpty());

  _helper->SetFilteringByMissionAndSourceType(
      std::make_shared<missions::Mission>(missions::Mission{.Objectives = {objective}}), {Source::Objective});
  EXPECT_THAT(Ids(_helper->UncollectedRewards()), ElementsAre(1));
  _helper->SetFilteringBySourceType({Source::Ads, Source::Objective});
  const UncollectedRewardSeq view = _helper->UncollectedRewards();
  // The second filter replaces the first, mission included, which lets reward 2 of objective b in.
  EXPECT_THAT(Ids(view), ElementsAre(1, 2, 5));
  EXPECT_FALSE(_helper->AreAllRewardsCollected(*objective));

  _helper->Collect(*objective, kButton);
  AnswerCollect();
  // The view was taken before the collect and follows the list on its own.
  EXPECT_THAT(Ids(view), ElementsAre(2, 5));
  EXPECT_TRUE(_helper->AreAllRewardsCollected(*objective));
  EXPECT_THAT(Flown(), ElementsAre(ItemType::Coins));
}

TEST_F(CollectionHelperTest, HoldsEachCounterUntilItsCurrencyLands) {
  LoadCurrencies();
  const auto outcome = CollectAll(kButton);
  EXPECT_THAT(_flights, IsEmpty());
  AnswerCollect();
  EXPECT_EQ(PacksOf(outcome), nullptr);
  ASSERT_THAT(Flown(), ElementsAre(ItemType::Coins, ItemType::Gems, ItemType::Zarnel, ItemType::Diamonds));
  EXPECT_EQ(_flights[3]->From, kButton);
  EXPECT_THAT(Counters(), ElementsAre(0, 0, 0, 0));
  // Flight 1 carries the gems, so the second counter alone moves.
  Land(1);
  EXPECT_THAT(Counters(), ElementsAre(0, 20, 0, 0));
}

TEST_F(CollectionHelperTest, UpdatesTheCountersAtOnceWithoutAButton) {
  LoadCurrencies();
  // The added entry has no id: it can't be requested and must not upset the others.
  _helper->Collect(UncollectedRewardSeq(Model().UncollectedRewards()).Concat({Entry({}, samples::Coins())}), false);
  AnswerCollect();
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(1, 2, 3, 4)));
  EXPECT_THAT(Counters(), ElementsAre(100, 20, 3, 4));
  EXPECT_THAT(_flights, IsEmpty());
}

TEST_F(CollectionHelperTest, FliesInSequenceOnlyWhatHasAPosition) {
  LoadCurrencies();
  // Diamonds come first in the map, yet coins fly first, as the order is that of the currencies.
  _helper->Collect(Model().UncollectedRewards(), {{ItemType::Diamonds, {1, 1}}, {ItemType::Coins, kButton}}, true,
                   false);
  AnswerCollect();
  // Gems and zarnel have no position and are counted at once; coins and diamonds stay at 0 until
  // they land.
  EXPECT_THAT(Counters(), ElementsAre(0, 20, 3, 0));
  ASSERT_THAT(Flown(), ElementsAre(ItemType::Coins));
  EXPECT_TRUE(_flights[0]->IsInSequentialAnimation);
  // Landing the coins starts the diamonds, which are then flight 1.
  Land(0);
  Land(1);
  EXPECT_EQ(_flights[1]->From, Vector3(1, 1));
  EXPECT_THAT(Counters(), ElementsAre(100, 20, 3, 4));
}

TEST_F(CollectionHelperTest, CollectsPacksLastWithoutWaitingForTheFlights) {
  Load({Entry(1, samples::Pack("reward_pack_gold", {samples::Box(1)})), Entry(2, samples::Coins()),
        Entry(3, samples::Pack("reward_pack_bronze"))});
  const auto outcome = CollectAll(kButton);
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(2)));
  AnswerCollect();
  // The coins are still in the air here, so the second request depends on the first answer, not on
  // the landing.
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(2), ElementsAre(1, 3)));
  EXPECT_EQ(outcome->State(), PromiseState::Pending);
  AnswerCollect();
  EXPECT_EQ(PacksOf(outcome)->Collections().size(), 2u);
  EXPECT_THAT(Flown(), ElementsAre(ItemType::Coins));
  EXPECT_THAT(_owners->Given, IsEmpty());  // the album is not available
}

TEST_F(CollectionHelperTest, CountsWhatPacksHeldThatNobodyReveals) {
  // The value doubles as the reward id, hence the start at 1 and a fresh id in each round.
  enum class Fate { Dropped = 1, Revealed, RefusedByTheBackend, DroppedByARestart };
  // Dropped comes last because it raises the coins to 100, which would break the checks for 0 in a
  // later round.
  for (const Fate fate : {Fate::Revealed, Fate::RefusedByTheBackend, Fate::DroppedByARestart, Fate::Dropped}) {
    SCOPED_TRACE(static_cast<int>(fate));
    Load({Entry(static_cast<int>(fate), samples::Pack("reward_pack_gold", {samples::Coins()}))});
    auto outcome = CollectAll(kButton);
    if (fate == Fate::RefusedByTheBackend) {
      FailCollect(7);
    } else {
      AnswerCollect();
      if (fate == Fate::Revealed) PacksOf(outcome)->TakeOver();
      if (fate == Fate::DroppedByARestart) ++_restarts->Restarts;
    }
    EXPECT_THAT(Counters(), ElementsAre(0, 0, 0, 0));
    // Releases the payload, which is the moment at which unrevealed contents are counted.
    outcome.reset();
    EXPECT_THAT(Counters(), ElementsAre(fate == Fate::Dropped ? 100 : 0, 0, 0, 0));
  }
}

TEST_F(CollectionHelperTest, LeavesOutWhatIsBeingCollected) {
  Load({Entry(1, samples::Pack("reward_pack_gold")), Entry(2, samples::Coins())});
  const auto first = CollectAll(kButton);
  // Another helper, as a reopened screen would have, shares the running collects. It leaves out
  // the pack too, although that has not been requested yet.
  const auto reopened = _stage.Container().Resolve<IUncollectedRewardsCollectionHelper>();
  EXPECT_EQ(PacksOf(reopened->Collect(Model().UncollectedRewards(), kButton, false)), nullptr);
  EXPECT_EQ(_api->Sent.size(), 1u);
  // The failure frees both rewards, so the next collect requests them again: coins first, then the
  // pack.
  FailCollect(7);
  EXPECT_EQ(first->State(), PromiseState::Failed);

  const auto again = CollectAll(kButton);
  AnswerCollect();
  AnswerCollect();
  EXPECT_EQ(PacksOf(again)->Collections().size(), 1u);
}

TEST_F(CollectionHelperTest, HandsOverTheBoxesOfSkippedPacksToo) {
  _owners->SetCardsAvailable(true);
  Load({Entry(1, samples::Pack("reward_pack_gold", {samples::Box(1), samples::Coins(), samples::Box(1, false)}))});
  // Skipping leaves the pack uncollected but still hands over its boxes: two of the three
  // contents, without the coins.
  EXPECT_EQ(PacksOf(CollectAll(kButton, true)), nullptr);
  EXPECT_THAT(_api->Sent, IsEmpty());
  EXPECT_THAT(_owners->Given, ElementsAre("boxes 2"));
}

TEST_F(CollectionHelperTest, HandsOtherRewardsToTheirOwners) {
  _helper->SynchroniseNonCurrencyRewards({CollectibleOf("running")});  // before the events have arrived
  // The reference stays valid because the event lives behind a shared pointer, not in the list
  // itself.
  auto& balance = _owners->Events.emplace_back(std::make_shared<liveops::LiveOpsActiveEvent>())->Balance;
  balance.Enabled = true;
  balance.ServerAmount.Set(8);
  _helper->SynchroniseNonCurrencyRewards({samples::Coins(), samples::Box(1, false)});
  EXPECT_THAT(_owners->Given, IsEmpty());
  // Neither reward is a collectible, so the event's balance is left at 0 although the server has
  // 8.
  EXPECT_EQ(balance.DisplayAmount.Value(), 0);

  const auto bonuses = samples::Value(RewardType::ExtraZarnelBonus, 2);
  // The two bonuses of 2 arrive as a single call with 4, and the entry without an item is passed
  // over.
  Load({Entry(1, samples::Box(1)), Entry(2, bonuses), Entry(3, bonuses), Entry(4, samples::Item({})),
        Entry(5, CollectibleOf("running")), Entry(6, samples::Box(1, false)), Entry(7, nullptr)});
  CollectAll(kButton);
  AnswerCollect();
  EXPECT_THAT(_owners->Given, ElementsAre("items", "bonuses 4", "wildcards 1", "fetched boxes"));
  EXPECT_EQ(balance.DisplayAmount.Value(), 8);
}

TEST_F(CollectionHelperTest, FailsFirstAndThenOffersARestart) {
  Load({Entry(1, samples::Coins()), Entry(2, samples::Pack("reward_pack_gold"))});
  // The callback runs while there is no report yet: the caller hears of the failure before the
  // error appears.
  const auto outcome = CollectAll(kButton)->Fail([&](std::exception_ptr) { EXPECT_THAT(_errors->Reports, IsEmpty()); });
  FailCollect(7);
  EXPECT_EQ(outcome->State(), PromiseState::Failed);
  EXPECT_EQ(_api->Sent.size(), 1u);
  EXPECT_THAT(_flights, IsEmpty());
  ASSERT_EQ(_errors->Reports.size(), 1u);
  EXPECT_EQ(_errors->Reports[0].Reported.Description, "ERROR_COLLECT_REWARD_FAILED");
  EXPECT_EQ(MessageOf(_errors->Reports[0].Reported.Exception()), "refused");
  EXPECT_TRUE(_errors->Reports[0].Callback == _restarts->RestartAction());
}

TEST_F(CollectionHelperTest, KeepsThePacksAndExplainsAConflictOverThem) {
  Load({Entry(1, samples::Coins()), Entry(2, samples::Pack("reward_pack_gold"))});
  const auto outcome = CollectAll(kButton);
  AnswerCollect();
  // Hits the second request, so the coins are already collected and flying, and just the pack
  // stays in the list.
  FailCollect(82);
  EXPECT_EQ(outcome->State(), PromiseState::Failed);
  EXPECT_THAT(Flown(), ElementsAre(ItemType::Coins));
  EXPECT_THAT(Ids(Model().UncollectedRewards()), ElementsAre(2));
  EXPECT_TRUE(_views->HasOpened(views::ViewDefinitions::CollectionConcurrencyErrorPopup));
  ASSERT_EQ(_errors->Reports.size(), 1u);
  EXPECT_EQ(_errors->Reports[0].Severity, errors::ErrorSeverity::Minor);
  EXPECT_FALSE(_errors->Reports[0].Callback);
}

TEST_F(CollectionHelperTest, ShowsNoErrorForACollectFromBeforeARestart) {
  LoadCurrencies();
  CollectAll(kButton);
  // Stands for the restart; the answer that fails afterwards belongs to the old run.
  DisposablePromiseWrapper::DisposeAll();
  FailCollect(7);
  EXPECT_THAT(_errors->Reports, IsEmpty());
}

TEST_F(CollectionHelperTest, RefreshesBeforeItCollects) {
  const auto failed = _helper->RefreshAndCollectRewardsByLinkedId("a", false);
  _api->Lists.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_EQ(failed->State(), PromiseState::Failed);
  EXPECT_THAT(_errors->Reports, IsEmpty());

  const std::vector list{Entry(1, samples::Coins(), Source::Ads), Entry(2, samples::Gems(), Source::Crm, "a"),
                         Entry(3, samples::Pack("reward_pack_gold"), Source::SpinToWin, "a")};
  // With packs skipped, the gems are requested and pack 3 stays, still visible through the
  // linked-id filter that the call has left behind.
  const auto linked = _helper->RefreshAndCollectRewardsByLinkedId("a", true);
  AnswerList(list);
  EXPECT_EQ(ShownOrbs(), 1);
  AnswerCollect();
  EXPECT_EQ(PacksOf(linked), nullptr);
  EXPECT_THAT(Ids(_helper->UncollectedRewards()), ElementsAre(3));

  const auto ofSource = _helper->GetLatestUncollectedRewardsAndCollectRewardsFromSourceType(Source::SpinToWin, false);
  AnswerList(list);
  AnswerCollect();
  EXPECT_NE(PacksOf(ofSource), nullptr);
  // These overloads take no position, so the counters change without a flight.
  EXPECT_THAT(_flights, IsEmpty());

  CancellationSource closing;
  const auto wait = _helper->RefreshAndCollectRewards(Source::Ads, kButton, nullptr, closing.Token(), false);
  // Cancels just the waiting task; reward 1 is still requested and its coins fly.
  closing.Cancel();
  EXPECT_TRUE(IsCancellation(wait.Failure()));
  AnswerList(list);
  AnswerCollect();
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(2), ElementsAre(3), ElementsAre(1)));
  EXPECT_THAT(Flown(), ElementsAre(ItemType::Coins));
}

TEST_F(CollectionHelperTest, RaisesTheCountersByTheAmountsIfAsked) {
  const RewardSeq rewards{samples::Coins(5), samples::Coins(6), samples::Currency("diamonds", 2),
                          samples::Currency("normal_shards", 9)};
  // The backend's balances are still 0 and cap the counters, so the amounts add nothing.
  _helper->SynchroniseRewards(rewards, false);
  EXPECT_THAT(Counters(), ElementsAre(0, 0, 0, 0)) << "they show all that the backend has";
  Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(api::Read<api::shared::Player>(
      R"({"currencies": [{"type": "coins", "value": 50}, {"type": "diamonds", "value": 50}]})"));
  _helper->SynchroniseRewards(rewards, false);
  // The coins add up to 5 + 6 = 11; the shards have none of these counters.
  EXPECT_THAT(Counters(), ElementsAre(11, 0, 0, 2));
  _helper->SynchroniseRewards(rewards, kButton, false, true);
  EXPECT_THAT(Counters(), ElementsAre(11, 0, 0, 2));
  _helper->SynchroniseRewards(rewards, kButton, false, false);
  EXPECT_THAT(Counters(), ElementsAre(22, 0, 0, 4));
  // Two flights per call with a button, as both coin rewards share one.
  EXPECT_EQ(_flights.size(), 4u);
}

TEST_F(CollectionHelperTest, FliesOrbsFirstAndFromTheirOwnOrigin) {
  const auto pack = samples::Pack("reward_pack_gold");
  Load({Entry(1, pack, Source::Starscapes)});
  // The coins come first in the list and have no position of their own, so they take the button's;
  // the pack keeps {3, 4}.
  const std::vector<CollectionAnimationReward> rewards{{samples::Coins()}, {pack, Source::Starscapes, {3, 4}}};
  _helper->SynchroniseRewards(rewards, kButton);
  ASSERT_THAT(Flown(), ElementsAre(ItemType::RewardPack, ItemType::Coins));
  const auto& orb = dynamic_cast<effects::FlyingOrbCollectionAnimationPayload&>(*_flights[0]);
  EXPECT_EQ(std::tie(orb.From, orb.RewardPackAssetId, orb.RewardPackSourceType),
            std::tuple(Vector3(3, 4), "reward_pack_gold", Source::Starscapes));
  EXPECT_EQ(ShownOrbs(), 0);
  Land(0);
  EXPECT_EQ(ShownOrbs(), 1);

  Load({});
  // The list is empty by now, so the counter drops to 0, and at once, because there is no position
  // to fly from.
  _helper->SynchroniseSingleOrb({pack, Source::Starscapes, ButtonPositionUnavailable});
  EXPECT_EQ(ShownOrbs(), 0);
  const auto utility = _helper->CreateCollectionAnimationUtility(rewards[1]);
  // Creating the utility starts nothing; the flight begins with the call below.
  EXPECT_EQ(_flights.size(), 2u);
  utility->CreateCollectionAnimation();
  EXPECT_TRUE(std::dynamic_pointer_cast<effects::FlyingOrbCollectionAnimationPayload>(_flights.at(2)));
}

TEST_F(CollectionHelperTest, FliesOnlyCurrenciesOnceTheScreenHasTurned) {
  _helper->SynchroniseRewardsOnOrientationChange({samples::Gems(), samples::Item({}), samples::Coins()});
  EXPECT_THAT(_flights, IsEmpty());
  _orientation->OrientationChanged(false);
  Land(0);
  EXPECT_THAT(Flown(), ElementsAre(ItemType::Coins, ItemType::Gems));
  EXPECT_THAT(_owners->Given, IsEmpty());
}

TEST_F(CollectionHelperTest, SynchronisesOneCurrency) {
  LoadCurrencies();
  // Goes around the helper, so the balances change but neither counters nor flights follow.
  Model().CollectRewards({1});
  AnswerCollect();
  const auto currencies = _stage.Container().Resolve<ICurrencyCollectionHelper>();
  currencies->SynchroniseCurrency(wallet::CurrencyType::Gems);
  currencies->SynchroniseCurrency(wallet::CurrencyType::Diamonds, kButton);
  currencies->SynchroniseCurrency(wallet::CurrencyType::Orbs, kButton);
  // The gems had no button and skipped the flight; an orb flies as a reward pack.
  EXPECT_THAT(Flown(), ElementsAre(ItemType::Diamonds, ItemType::RewardPack));
  EXPECT_THAT(Counters(), ElementsAre(0, 20, 0, 0));
  Land(0);
  EXPECT_THAT(Counters(), ElementsAre(0, 20, 0, 4));
}

}  // namespace
}  // namespace qs::rewards
