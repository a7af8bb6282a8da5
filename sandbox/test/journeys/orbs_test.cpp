/*
 * Follows orbs from the backend's uncollected rewards to the player's coins, boosts and bonus
 * games. Tests grant or win rewards on the backend, open them through the views the player uses
 * and then compare the account with the screen. A reward made while the client runs is loaded by a
 * restart, while one granted before StartToLobby() is there from the beginning. The last tests
 * cover a refused collection, the turning of the screen and an orb earned by an ad.
 */
#include "api/shared/records.h"
#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/rewards/allocated_items/zarnel_boosts_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/backend/spin_to_win.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class OrbsJourney : public Journey {};

TEST_F(OrbsJourney, OpensTheRarestOrbAndKeepsTheOthers) {
  // Grants an orb that holds nothing but the given coins, so the balance tells which orbs were
  // opened.
  const auto grant = [&](const char* kind, const char* name, std::int64_t coins) {
    const JsonObject content{{"id", 1}, {"type", "coins"}, {"value", coins}};
    const JsonObject orb{{"asset_id", kind}, {"name", name}, {"amount", 1}, {"rewards", JsonArray{content}}};
    GetFeature<Rewards>().Grant("starscapes", "", JsonObject{{"id", 2}, {"type", "reward_pack"}, {"value", orb}});
  };
  grant("reward_pack_silver", "Uncommon Orb", 1);
  GetFeature<Rewards>().Take("rolling_offer_objective");  // its free card
  // Counted after the common orb and before the rare one, so it is the number that must remain at
  // the end.
  const std::size_t others = GetFeature<Rewards>().Uncollected().size();
  grant("reward_pack_supernova", "Supernova Orb", 500'000);
  StartToLobby();
  EXPECT_EQ(_stage.TextOf("OrbsButton/CountText"), std::to_string(others + 1));

  Tap("OrbsButton");
  // The orb granted last comes first, because it is the rarest.
  WaitForWords("Supernova Orb");
  Tap("Choice/Collect");
  _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
  Tap("Choice/Open");
  WaitForWords("500,000");
  Tap("Collecting/Collect");
  _stage.WaitForView(*ViewDefinitions::UncollectedOrbsView);
  EXPECT_FALSE(_stage.Shows("Supernova Orb"));
  Tap("UncollectedOrbsView/Panel/Close");
  _stage.Wait(10);
  EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), "3,000,000");
  EXPECT_EQ(_stage.TextOf("OrbsButton/CountText"), std::to_string(others));
  // 2,500,000 + 500,000. Opening the common orb as well would have added its single coin.
  EXPECT_EQ(GetPlayer().Balance("coins"), 3'000'000);
  EXPECT_EQ(GetFeature<Rewards>().Uncollected().size(), others);
}

TEST_F(OrbsJourney, HoldWhatGamesCanWin) {
  // Removes the rewards a new player has, so that the numbers below come from the rounds alone.
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  auto& bonuses = _stage.Get<bonuses::IZarnelBonusModel>();
  const int plays = bonuses.StackCount().Value();
  for (int round = 0; round < 60; ++round) {
    GetFeature<SpinToWin>().CountRound(50'000);
    GetBackend().Step(2);
  }
  // The rounds were counted on the backend alone, and the client learns of their orbs at the next
  // start.
  SoftRestart();
  Tap("OrbsButton");
  Tap("CollectAll");
  WaitForWords("(30)");
  Tap("Choice/Open");
  Tap("Skipping/Skip");
  WaitForWords("500,000");
  WaitForWords("02:30:00");  // five boosts
  EXPECT_TRUE(_stage.Shows("Special shards"));
  Tap("Collecting/Collect");
  _stage.WaitForView(*ViewDefinitions::UncollectedOrbsView);
  Tap("UncollectedOrbsView/Panel/Close");
  _stage.Wait(12);
  EXPECT_GT(bonuses.StackCount().Value(), plays);
  // Five boosts of half an hour follow one another: 5 * 1800 = 9000 seconds. The tolerance allows
  // for the time that passes while the views close.
  EXPECT_NEAR(_stage.Get<rewards::IZarnelBoostsModel>().GetLongestBoost()->GetSecondsToExpire().value(), 9000, 60);
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(OrbsJourney, AreCountedIfTheBackendWasBusyCollectingThem) {
  StartToLobby();
  GetBackend().Intercept([](const SentRequest& request, const std::function<ScriptedAnswer()>& serve) {
    // Serves the request first and then swaps its answer, so the rewards are already collected
    // when the client is told that they are not.
    const ScriptedAnswer answer = serve();
    return request.Path.ends_with("/rewards/collect") ? Refusal(82, "Another request is running") : answer;
  });
  Tap("OrbsButton");
  Tap("CollectAll");
  WaitForWords("Your rewards are being collected already");
  Tap("CancelButton");
  _stage.Wait(5);
  // The client has to load the true state after the refusal and find nothing left to collect.
  EXPECT_FALSE(CanTap("CollectAll"));
  Tap("UncollectedOrbsView/Panel/Close");
  _stage.Wait(10);
  EXPECT_GT(GetPlayer().Balance("coins"), 2'500'000);
  ExpectBackendsBalance();
}

TEST_F(OrbsJourney, AskBeforeTheyTurnTheScreenOfAPortraitGame) {
  // Asks the screen's present size, which changes when a view turns it.
  const auto isPortrait = [this] { return _stage.Screen().Width() < _stage.Screen().Height(); };
  StartToLobby();
  OpenGameByTaps(4);
  _stage.WaitForView(*ViewDefinitions::Game);
  // Closing the question leaves the player in the game, so the same button can ask again; only the
  // second answer turns the screen.
  for (const char* answer : {"Close", "Ok"}) {
    Tap("OrbsButton");
    _stage.WaitForView(*ViewDefinitions::OrientationChangeConfirmationPopup);
    EXPECT_TRUE(isPortrait());
    Tap(std::string("OrientationChangePopup/Panel/") + answer);
    _stage.Wait(1);
  }
  _stage.WaitForView(*ViewDefinitions::UncollectedOrbsView);
  EXPECT_FALSE(isPortrait());
  Tap("UncollectedOrbsView/Panel/Close");
  // Leaving the orbs has to give the portrait game its orientation back.
  _stage.WaitUntil(isPortrait);
}

TEST_F(OrbsJourney, OffersTheOrbOfAnAdAndThenWaitsForTheNextAd) {
  StartToLobby();
  Tap("OrbsButton");
  Tap("Actions/Watch");
  // The ad is requested after the tap, so its outcome can be decided only once the network was
  // asked.
  _stage.WaitUntil([&] { return GetAds().IsAsked(); });
  GetAds().Decide(AdNetwork::Outcome::Watch);
  _stage.WaitForView(*ViewDefinitions::UncollectedAdsRewards);
  Tap("UncollectedAdsRewards/Panel/Claim");
  _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
  Tap("Choice/Open");
  WaitForWords("20,000");
  Tap("Collecting/Collect");
  _stage.WaitForView(*ViewDefinitions::UncollectedOrbsView);
  // The next ad is not offered at once but is there after a minute.
  EXPECT_FALSE(CanTap("Actions/Watch"));
  _stage.Wait(60);
  EXPECT_TRUE(CanTap("Actions/Watch"));
  Tap("UncollectedOrbsView/Panel/Close");
  _stage.Wait(10);
  // 2,500,000 and the 20,000 of this one orb.
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'520'000);
  EXPECT_EQ(WrongBalances(), "");
}

}  // namespace
}  // namespace qs::sandbox
