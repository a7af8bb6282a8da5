/*
 * Checks the reveal of orbs and the way their contents reach the counters. The helpers collect
 * rewards by source through the client's own services and hand the result to the reveal, as a
 * popup would. The tests then open the orbs one by one or all together, and disturb the sequence
 * with a restart, a late answer or coins already in flight. In the end the top bar, the client's
 * wallet and the backend have to agree, whatever the animations showed on the way.
 */
#include <cmath>

#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using rewards::IUncollectedRewardsCollectionHelper;
using rewards::RewardSourceType;

// The player has two bronze orbs, a gold one and a purple one, with 350,000 coins and 17 gems in all.
class RevealJourney : public Journey {
 protected:
  // Both do what a popup does that closes at once.
  void Collect(Seq<RewardSourceType> sources, Vector3 button) {
    const auto helper = _stage.Container().Resolve<IUncollectedRewardsCollectionHelper>();
    // The filter must be set before the next line reads the list, which is to hold rewards of
    // these sources.
    helper->SetFilteringBySourceType(std::move(sources));
    helper->Collect(helper->UncollectedRewards(), button, false)->Then([this](const auto& collected) {
      // Without a payload there is nothing to reveal, so the command is not run.
      if (!collected.Payload) return;
      _stage.Container().Resolve<rewards::IShowRewardPackRevealCommand>()->Execute(collected.Payload);
    });
  }
  void CollectOrbs() {
    Collect({RewardSourceType::Starscapes, RewardSourceType::SpinToWin}, rewards::ButtonPositionUnavailable);
  }
  std::string TopBarCoins() { return _stage.TextOf("MoneyBalanceText"); }
  void ExpectCountersToBeExact() {
    // Long enough for the flights to end; until then the top bar may lag behind the wallet.
    _stage.Wait(12);
    // 2,500,000 and the 350,000 of the orbs. Likewise the 92 gems below are 75 and the 17 from the
    // orbs.
    EXPECT_EQ(TopBarCoins(), "2,850,000");
    EXPECT_EQ(_stage.TextOf("StellarPointBalanceText"), "92");
    EXPECT_EQ(GetPlayer().Balance("coins"), 2'850'000);
    EXPECT_EQ(GetPlayer().Balance("gems"), 92);
    EXPECT_EQ(_stage.Get<wallet::IUncollectedOrbWalletModel>().ServerBalance().Value(), 0);
    // All four orbs go in a single request, and a restart in the middle must not send another.
    EXPECT_EQ(CountRequests("POST /rewards/collect"), 1u);
    GetFeature<Rewards>().Take("rolling_offer_objective");  // its free card
    EXPECT_THAT(GetFeature<Rewards>().Uncollected(), testing::IsEmpty());
  }
};

TEST_F(RevealJourney, OpensOrbsFromCommonToRareAndFliesTheirRewardsToTheCounters) {
  StartToLobby();
  CollectOrbs();
  Tap("Choice/Open");
  WaitForWords("10,000");
  Tap("Choice/Open");
  Tap("Skipping/Skip");
  // 10,000 from the first, so 15,000 from the second.
  WaitForWords("25,000");  // the two bronze orbs together

  _stage.PressBack();
  Tap("Choice/Open");
  WaitForWords("250,000");
  Tap("Choice/Open");
  WaitForWords("00:30:00");
  Tap("Collecting/Collect");
  // The wallet has the coins at once, while the top bar still shows the old sum half a second
  // later, because the coins are flying.
  EXPECT_EQ(ClientCoins(), 2'850'000);
  _stage.Wait(0.5f);
  EXPECT_EQ(TopBarCoins(), "2,500,000");
  ExpectCountersToBeExact();
  EXPECT_EQ(_stage.Get<rewards::IAllocatedItemsModel>().AllocatedItems().size(), 3u);
}

TEST_F(RevealJourney, OpensAllOrbsOfThePopupAsOne) {
  StartToLobby();
  Tap("OrbsButton");
  Tap("CollectAll");
  WaitForWords("(4)");
  Tap("Choice/Open");
  Tap("Skipping/Skip");
  WaitForWords("350,000");
  Tap("Collecting/Collect");
  _stage.WaitForView(*views::ViewDefinitions::UncollectedOrbsView);
  ExpectCountersToBeExact();
}

TEST_F(RevealJourney, ShowsSideBySideWhatDifferentOrbsHeld) {
  GetFeature<Rewards>().RemoveAll();
  for (const Json& orb : GetBackend().File("pushes/collectable_gift.json")["rewarded"].Items()) {
    // Granted before the start, so the client finds them in its first list and needs no extra
    // fetch.
    GetFeature<Rewards>().Grant("starscapes", "", orb["item"]);  // one with coins, one with gems
  }
  StartToLobby();
  CollectOrbs();
  for (int orb = 0; orb < 2; ++orb) {
    Tap("Choice/Open");
    _stage.Wait(6);
  }
  const auto place = [this](const char* reward) {
    return _stage.Find(std::string(reward) + "/Card").Rect().Position();
  };
  // The same height to within one unit but well apart across, so neither card covers the other.
  EXPECT_NEAR(place("Reward_01").Y, place("Reward_02").Y, 1);
  EXPECT_GT(std::abs(place("Reward_01").X - place("Reward_02").X), 50);
}

TEST_F(RevealJourney, LosesNothingByASoftRestartInTheMiddle) {
  StartToLobby();
  CollectOrbs();
  Tap("Choice/Open");
  WaitForWords("10,000");
  SoftRestart();
  // The reveal does not go on after the restart. The orbs were collected before it began, so the
  // counters must still come out right.
  EXPECT_FALSE(_stage.Shows("Skip"));
  ExpectCountersToBeExact();
}

TEST_F(RevealJourney, CountsGemsThatArriveWhileItRuns) {
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  GetFeature<Rewards>().Grant("crm", "", JsonObject{{"type", "gems"}, {"value", 20}});
  GetFeature<Rewards>().Grant("spin_to_win", "", GetBackend().File("pushes/orb_won.json")["rewards"][0]);
  // These rewards were granted after the start. The client has to fetch them first, or the helper
  // would find nothing to collect.
  const auto fetched = _stage.Get<rewards::IUncollectedRewardsModel>().GetUncollectedRewards();
  _stage.WaitUntil([&] { return fetched->State() == PromiseState::Fulfilled; });
  DelayAnswers("/rewards/collect", 8);
  Collect({RewardSourceType::Crm}, {120, -80});
  _stage.WaitUntil([this] { return CountRequests("POST /rewards/collect") == 1; });
  // Lifted once the request for the gems is out, so the orbs are answered without delay and their
  // reveal can open while the gems are still awaited.
  DelayAnswers("/rewards/collect", 0);
  CollectOrbs();
  _stage.WaitForView(*views::ViewDefinitions::RewardPacksReveal);
  _stage.Wait(15);
  Tap("Choice/Open");
  Tap("Collecting/Collect");
  _stage.Wait(12);
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(RevealJourney, WaitsForFlyingCoinsAndThenOpensAllOrbs) {
  StartToLobby();
  AnnounceFile("pushes/rewards_unlocked.json");  // 250,000 coins
  const auto fetched = _stage.Get<rewards::IUncollectedRewardsModel>().GetUncollectedRewards();
  _stage.WaitUntil([&] { return fetched->State() == PromiseState::Fulfilled; });
  Collect({RewardSourceType::Crm}, {120, -80});
  // The coins must already be flying when the orbs are collected, or the reveal would have nothing
  // to wait for.
  _stage.WaitUntil([&] { return _stage.Get<effects::ICollectionAnimationModel>().HasActiveCollectionAnimation(); });
  CollectOrbs();
  _stage.Wait(1);
  EXPECT_FALSE(_stage.Shows("Open all"));

  Tap("OpenAll");
  WaitForWords("350,000");
  Tap("Collecting/Collect");
  _stage.Wait(12);
  // 2,500,000, then 250,000 from the announced reward and 350,000 from the orbs.
  EXPECT_EQ(TopBarCoins(), "3,100,000");
  EXPECT_EQ(GetPlayer().Balance("coins"), 3'100'000);
}

}  // namespace
}  // namespace qs::sandbox
