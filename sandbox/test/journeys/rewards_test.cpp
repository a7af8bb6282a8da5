/*
 * Follows uncollected rewards from the backend's grant to the player's balance. A test grants or
 * announces a reward, lets the client fetch the list, and collects through a helper or by tapping
 * the popup. AnnounceCoinsAndFetch, Claim and ExpectCoinsToFlyAndBePaidOnce belong in that order,
 * because the last one expects exactly 250,000 coins on top of 2,500,000. Several tests put
 * failures, refusals or delays between these steps to show that a reward is neither lost nor paid
 * twice. The backend, the client's model and the top bar are checked separately, since they change
 * at different times.
 */
#include "sandbox/backend/rewards.h"

#include "api/shared/records.h"
#include "api/uncollected_rewards/records.h"
#include "client/core/network/data_router.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/main_scene.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/game_object.h"
#include "engine/scene/rect_transform.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using rewards::IUncollectedRewardsCollectionHelper;

class RewardsJourney : public Journey {
 protected:
  static constexpr Vector3 kButton{120, -80};

  // Runs before a test starts the client, so the first fetch returns what the test itself has set
  // up.
  RewardsJourney() { GetFeature<Rewards>().RemoveAll(); }

  rewards::IUncollectedRewardsModel& Model() { return _stage.Get<rewards::IUncollectedRewardsModel>(); }
  wallet::IUncollectedOrbWalletModel& Orbs() { return _stage.Get<wallet::IUncollectedOrbWalletModel>(); }
  // Whatever flies to the top bar is a child of this object, so its child count tells whether a
  // collection is still in the air.
  GameObject& Flights() { return *_stage.Get<app::MainScene>().CollectionAnimationRoot; }
  std::string TopBarCoins() { return _stage.TextOf("MoneyBalanceText"); }

  // The model does not follow the push event; the feature that shows the reward fetches the list.
  void AnnounceCoinsAndFetch() {
    AnnounceFile("pushes/rewards_unlocked.json");
    const auto fetched = Model().GetUncollectedRewards();
    _stage.WaitUntil([&] { return fetched->State() == PromiseState::Fulfilled; });
    // ASSERT_EQ leaves this helper, not the test that called it. One entry means that announcing
    // and fetching have not listed the reward twice.
    ASSERT_EQ(Model().UncollectedRewards().size(), 1u);
  }

  // Does what a popup's claim button does. The popup's helper is released at once, as if the popup had closed.
  IUncollectedRewardsCollectionHelper::Outcome Claim() {
    const auto helper = _stage.Container().Resolve<IUncollectedRewardsCollectionHelper>();
    // The filter goes in before the list is read, so that the helper offers the announced coins,
    // whose source is Crm.
    helper->SetFilteringBySourceType({rewards::RewardSourceType::Crm});
    // The outcome outlives the helper, and callers read its state once the collect has finished.
    return helper->Collect(helper->UncollectedRewards(), kButton, false);
  }

  // Covers one whole flight and has to follow a claim directly, since it catches the first coin
  // while it is still at the button. At that moment the client's balance is already 2,750,000
  // while the top bar holds at 2,500,000; the text has caught up by the end. The closing checks
  // look for the same single payment in the model and in the backend.
  void ExpectCoinsToFlyAndBePaidOnce() {
    _stage.WaitUntil([&] { return Flights().ChildCount() > 0; });
    // A handle rather than a reference, because the coin is destroyed during the wait below. Once
    // the handle is empty the updates stop, and position keeps the last place where the coin was
    // seen.
    const Handle<GameObject> coin = &Flights().Child(0);
    Vector2 position = coin->Rect().Position().Flat();
    EXPECT_EQ(position, kButton.Flat());
    EXPECT_EQ(ClientCoins(), 2'750'000);
    _stage.Wait(1);
    EXPECT_EQ(TopBarCoins(), "2,500,000");

    _stage.WaitUntil([&] {
      if (coin) position = coin->Rect().Position().Flat();
      return Flights().ChildCount() == 0;
    });
    const RectTransform& counter = _stage.Find("MoneyBalanceText").Rect();
    // The coin's position is compared in world coordinates, so the centre of the text is converted
    // too. One unit of tolerance on each axis leaves room for the last step of the flight.
    const Vector3 target = counter.ToWorld(counter.LocalRectangle().Center());
    EXPECT_NEAR(position.X, target.X, 1);
    EXPECT_NEAR(position.Y, target.Y, 1);

    // Ten seconds give a second payment time to show itself before the totals are read.
    _stage.Wait(10);
    EXPECT_EQ(TopBarCoins(), "2,750,000");
    EXPECT_EQ(GetPlayer().Balance("coins"), 2'750'000);
    EXPECT_THAT(Model().UncollectedRewards(), testing::IsEmpty());
    EXPECT_THAT(GetFeature<Rewards>().Uncollected(), testing::IsEmpty());
  }
};

TEST_F(RewardsJourney, LoadsTheListAtTheStartAfterARestartAndAfterAPause) {
  const auto grantOrb = [&](const char* source) {
    GetFeature<Rewards>().Grant(source, "", GetBackend().File("pushes/orb_won.json")["rewards"][0]);
  };
  // Compares the full list with the orb wallet. The mission's orb counts in the first and not in
  // the second, so the pairs stay one apart: 2 and 1, 3 and 2, 4 and 3.
  const auto expectCounts = [&](std::size_t rewards, int orbs) {
    EXPECT_EQ(Model().UncollectedRewards().size(), rewards);
    EXPECT_EQ(Orbs().DisplayBalance().Value(), orbs);
  };
  grantOrb("starscapes");
  grantOrb("mission");  // collected on the mission's screen, so it is not in the orb wallet
  StartToLobby();
  expectCounts(2, 1);
  EXPECT_EQ(CountRequests("POST /rewards/uncollected"), 2u) << "once for the strikes, whenever the missions change";
  EXPECT_EQ(Model().MaxRewardPacksPerCollect(), 50);

  grantOrb("starscapes");
  SoftRestart();
  expectCounts(3, 2);

  grantOrb("jackpot_tower");
  StayInBackground(60);
  ReachLobby();
  expectCounts(4, 3);
}

TEST_F(RewardsJourney, OffersARewardAlthoughTheStartCouldNotFetchIt) {
  GetFeature<Rewards>().Grant("crm", "", JsonObject{{"type", "coins"}, {"value", 250'000}});
  FailOnce("POST /rewards/uncollected");
  // The list is also fetched when the missions change, so failing just the request above would
  // leave the start a second way to the reward.
  FailOnce("POST /missions");
  StartToLobby();
  Tap("UncollectedPersistenceRewards/Panel/Claim");
  WaitForWords("2,750,000");
}

TEST_F(RewardsJourney, FliesAnAnnouncedRewardToTheTopBar) {
  using api::uncollected_rewards::ICollectRewardPush;
  StartToLobby();
  // Shared with the subscription, which this test does not undo and which may therefore outlive a
  // local variable. Subscribing comes before the push, which would otherwise be missed.
  const auto announced = std::make_shared<std::size_t>();
  _stage.Get<network::IDataRouterService>().Subscribe<ICollectRewardPush>(
      [announced](const std::shared_ptr<ICollectRewardPush>& push) { *announced += push->Rewarded.size(); });
  AnnounceCoinsAndFetch();
  EXPECT_EQ(*announced, 1u);

  const auto outcome = Claim();
  ExpectCoinsToFlyAndBePaidOnce();
  EXPECT_EQ(outcome->State(), PromiseState::Fulfilled);

  // With the list empty this claim sends nothing, and the restart brings back neither the reward
  // nor another request, so the count stays at 1.
  Claim();
  SoftRestart();
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 1u);
  EXPECT_EQ(TopBarCoins(), "2,750,000");
}

TEST_F(RewardsJourney, PaysOnceWhenTwoCollectsOverlap) {
  StartToLobby();
  AnnounceCoinsAndFetch();
  // Both claims start before an answer can arrive. The second has to end as fulfilled without a
  // request of its own.
  const auto first = Claim(), second = Claim();
  ExpectCoinsToFlyAndBePaidOnce();
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 1u);
  EXPECT_EQ(first->State(), PromiseState::Fulfilled);
  EXPECT_EQ(second->State(), PromiseState::Fulfilled);
}

TEST_F(RewardsJourney, KeepsTheRewardThroughAFailedCollectAndItsRestart) {
  StartToLobby();
  AnnounceCoinsAndFetch();
  FailOnce("POST /rewards/collect");
  const auto outcome = Claim();
  WaitForWords("Your reward could not be collected");
  EXPECT_EQ(outcome->State(), PromiseState::Failed);
  // A failed collect leaves the entry on the list and lets nothing fly, and both hold before the
  // restart. The later claim succeeds because FailOnce is used up by then.
  EXPECT_EQ(Model().UncollectedRewards().size(), 1u);
  EXPECT_EQ(Flights().ChildCount(), 0);

  Tap("ErrorView/_button");
  ReachLobby();
  EXPECT_EQ(_stage.Restarts(), 1);
  EXPECT_EQ(TopBarCoins(), "2,500,000");
  Claim();
  ExpectCoinsToFlyAndBePaidOnce();
}

// The popup has no exit, and opens again after the first error's restart.
TEST_F(RewardsJourney, IsNotStoppedByARewardThatTheBackendAlwaysRefuses) {
  _stage.ExpectError("This reward is gone");  // of a task that the popup does not await
  const auto grant = [&](std::int64_t coins) {
    const Json entry = GetFeature<Rewards>().Grant("crm", "", JsonObject{{"type", "coins"}, {"value", coins}});
    return entry["uncollected_reward_id"].ToString();
  };
  grant(10'000);
  // A collect that contains this single coin is refused, so asking for all three rewards at once
  // pays nothing. The 10,000 and 20,000 coins must still arrive, which makes 2,530,000, and the 1
  // coin stays behind as the one uncollected entry.
  const std::string refused = grant(1);
  grant(20'000);
  GetBackend().Intercept([&](const SentRequest& request, const std::function<ScriptedAnswer()>& serve) {
    // A negative index means that the id is not in the request. For a refused request serve is not
    // called, so the backend does not carry out the collect.
    const bool isRefused = request.Path.ends_with("/rewards/collect") &&
                           IndexOf(Request(request).List("uncollected_reward_ids[]"), refused) >= 0;
    return isRefused ? Refusal(999, "This reward is gone") : serve();
  });
  // The lobby is waited for only after the popup has been claimed twice, because the popup stands
  // in the way until then.
  Start();
  for (int attempt = 0; attempt < 2; ++attempt) {
    Tap("UncollectedPersistenceRewards/Panel/Claim");
    Tap("ErrorView/_button");
  }
  ReachLobby();
  EXPECT_EQ(TopBarCoins(), "2,530,000");
  EXPECT_EQ(GetFeature<Rewards>().Uncollected().size(), 1u);
}

TEST_F(RewardsJourney, PaysWhatAnOlderListDoesNotHave) {
  StartToLobby();
  const std::size_t before = CountRequests("POST /rewards/uncollected");
  DelayAnswers("/rewards/uncollected", 5);
  const auto older = Model().GetUncollectedRewards();
  // The older request has to be on its way under the delay before the delay is lifted. Otherwise
  // both fetches would be quick and their answers would come back in order.
  _stage.WaitUntil([&] { return CountRequests("POST /rewards/uncollected") > before; });
  _stage.Wait(0.2f);
  DelayAnswers("/rewards/uncollected", 0);
  AnnounceCoinsAndFetch();
  // A copy, so it still has the coins when the older answer, asked for before the announcement,
  // has reached the model. Collecting from it shows that an offered reward is paid whatever the
  // model lists by then.
  const auto offered = Model().UncollectedRewards();
  _stage.WaitUntil([&] { return older->State() == PromiseState::Fulfilled; });
  _stage.Container().Resolve<IUncollectedRewardsCollectionHelper>()->Collect(offered, kButton, false);
  ExpectCoinsToFlyAndBePaidOnce();
}

TEST_F(RewardsJourney, CollectsAsManyOrbsAtOnceAsTheBackendAllows) {
  for (int i = 0; i < 60; ++i) {
    GetFeature<Rewards>().Grant("crm", "", GetBackend().File("pushes/orb_won.json")["rewards"][0]);
  }
  std::vector<std::size_t> collected;
  // Notes the number of ids in a collect and passes every request on. Sixty orbs against a limit
  // of 50 make one request with 50 ids and one with 10.
  GetBackend().Intercept([&](const SentRequest& request, const std::function<ScriptedAnswer()>& serve) {
    if (request.Path.ends_with("/rewards/collect")) {
      collected.push_back(Request(request).List("uncollected_reward_ids[]").size());
    }
    return serve();
  });
  Start();
  Tap("UncollectedPersistenceRewards/Panel/Claim");
  Tap("Choice/Open");
  EXPECT_THAT(collected, testing::ElementsAre(50, 10));
}

TEST_F(RewardsJourney, GoesOnWithoutARestartWhenTheBackendIsBusyWithTheReward) {
  StartToLobby();
  AnnounceCoinsAndFetch();
  FailOnce("POST /rewards/collect", Refusal(82, "Another request is running"));
  const auto outcome = Claim();
  WaitForWords("Your rewards are being collected already");
  EXPECT_EQ(outcome->State(), PromiseState::Failed);
  _stage.Wait(1);
  // One button remains, and it is the cancel button with the text OK. It closes the message
  // without the restart that an ordinary failed collect leads to.
  EXPECT_FALSE(_stage.CanTap("OkButton"));
  EXPECT_EQ(_stage.TextOf("CancelButton"), "OK");

  Tap("CancelButton");
  _stage.Wait(2);
  EXPECT_FALSE(_stage.Shows("Your rewards are being collected already"));
  EXPECT_EQ(_stage.Restarts(), 0);
  Claim();
  ExpectCoinsToFlyAndBePaidOnce();
}

// The backend answers the repeated request while it still works on the first.
TEST_F(RewardsJourney, HasCollectedTheRewardIfOnlyTheRepeatedRequestIsRefused) {
  StartToLobby();
  AnnounceCoinsAndFetch();
  const auto attempts = std::make_shared<int>();
  GetBackend().Intercept([attempts](const SentRequest& request, const std::function<ScriptedAnswer()>& serve) {
    if (!request.Path.ends_with("/rewards/collect")) return serve();
    if (++*attempts > 1) return Refusal(82, "Another request is running");
    // The first request is served, so the coins are paid, but its answer is thrown away for a 504.
    // The client repeats the request and gets the refusal 82, which has to count as success here
    // because the work is done.
    serve();
    return ScriptedAnswer{.Status = 504};
  });
  const auto outcome = Claim();
  _stage.WaitUntil([&] { return Flights().ChildCount() > 0; });
  EXPECT_EQ(*attempts, 2);
  EXPECT_EQ(outcome->State(), PromiseState::Fulfilled);
  EXPECT_THAT(Model().UncollectedRewards(), testing::IsEmpty());
  _stage.Wait(10);
  EXPECT_EQ(TopBarCoins(), "2,750,000");
}

TEST_F(RewardsJourney, KeepsTheListWhenAResponseLacksIt) {
  StartToLobby();
  AnnounceCoinsAndFetch();
  // A missing field, a null field and a null body. None of them is an empty list, so the promise
  // has to fail and the model keeps its one reward.
  for (const char* body : {"{}", R"({"uncollected_rewards": null})", "null"}) {
    SCOPED_TRACE(body);
    FailOnce("POST /rewards/uncollected", {.Body = body});
    const auto fetched = Model().GetUncollectedRewards();
    // Waits for either end of the promise, since waiting for Fulfilled would run out of time in
    // the expected case.
    _stage.WaitUntil([&] { return fetched->State() != PromiseState::Pending; });
    EXPECT_EQ(fetched->State(), PromiseState::Failed);
    EXPECT_EQ(Model().UncollectedRewards().size(), 1u);
  }
}

TEST_F(RewardsJourney, CountsAnOrbOnceIfItsAnnouncementIsLate) {
  StartToLobby();
  OpenGameByTaps(1);
  _stage.WaitForView(*views::ViewDefinitions::Game);
  const Json announcement = GetBackend().File("pushes/orb_won.json");
  GetFeature<Rewards>().Grant("spin_to_win", "", announcement["rewards"][0]);
  // The fetch puts the orb on the list before its announcement is published. If the two were
  // counted separately, the balances would be 2.
  const auto fetched = Model().GetUncollectedRewards();
  _stage.WaitUntil([&] { return fetched->State() == PromiseState::Fulfilled; });
  GetBackend().Publish(announcement);
  _stage.Wait(30);
  EXPECT_EQ(Orbs().ServerBalance().Value(), 1);
  EXPECT_EQ(Orbs().DisplayBalance().Value(), 1);
}

TEST_F(RewardsJourney, CountsAnnouncedOrbsOnceAndPaysTheirContents) {
  StartToLobby();
  AnnounceFile("pushes/orb_won.json");
  AnnounceFile("pushes/spin_boosted.json");
  // No game shows their arrival, so the client fetches the rewards.
  _stage.WaitUntil([this] { return Orbs().ServerBalance().Value() == 2; });
  // Both orbs are already in the balance through the fetch, so whatever is still queued must not
  // be added on top of the 2.
  Orbs().SynchroniseQueuedBalance();
  EXPECT_EQ(Orbs().ServerBalance().Value(), 2);

  const auto collected = _stage.Container().Resolve<IUncollectedRewardsCollectionHelper>()->RefreshAndCollectRewards(
      rewards::RewardSourceType::SpinToWin, kButton, nullptr, {}, false);
  _stage.WaitUntil([&] { return collected.IsDone(); });
  // One of the two orbs comes from this source, and it holds two rewards: 40,000 coins make
  // 2,540,000 and 10 diamonds make 1,210. The other orb stays in the wallet.
  EXPECT_EQ(collected.Result().Payload->GetAllRewardsFromRewardPacks().size(), 2u);
  EXPECT_EQ(Orbs().ServerBalance().Value(), 1);
  EXPECT_EQ(ClientCoins(), 2'540'000);
  EXPECT_EQ(GetPlayer().Balance("diamonds"), 1'210);
}

}  // namespace
}  // namespace qs::sandbox
