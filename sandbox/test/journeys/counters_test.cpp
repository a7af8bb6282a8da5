/*
 * Checks that the coins in the top bar leave out a reward until the player has claimed it,
 * although the backend has paid it already. The tests grant a reward in the backend, start the
 * client, and disturb the display with a lost connection, a late answer or a synchronization
 * before they read the counter. The expected amounts build on a balance of 2,500,000 coins.
 */
#include <string>

#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/backend/out_of_coins.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

// The backend pays at once, and the counters leave out what the player has yet to claim.
class CountersJourney : public Journey {
 protected:
  // The orb itself has the id 2, so the tests give other ids to the rewards that they put beside
  // or into it.
  static Json OrbWith(JsonArray rewards) {
    const JsonObject orb{
        {"asset_id", "reward_pack_silver"}, {"name", "Uncommon Orb"}, {"amount", 1}, {"rewards", std::move(rewards)}};
    return JsonObject{{"id", 2}, {"type", "reward_pack"}, {"value", orb}};
  }
  // Grants the orb before the client starts and stops at the reveal, where the orb is still
  // closed.
  void OpenAnOrbWith(JsonArray rewards) {
    GetFeature<Rewards>().RemoveAll();
    GetFeature<Rewards>().Grant("starscapes", "", OrbWith(std::move(rewards)));
    StartToLobby();
    Tap("OrbsButton");
    Tap("Choice/Collect");
    _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
  }
  // Waits for the words before it lets the ping succeed again, so that the client has surely
  // noticed the loss. The last seconds give it time to update its balances.
  void LoseTheConnectionForAMoment() {
    _stage.Backend().Answer("GET /api/ping", {.Fault = Mishap::Drop});
    WaitForWords("Connection lost");
    _stage.Backend().Answer("GET /api/ping", {.Body = "{}"});
    _stage.WaitUntil([&] { return !_stage.Shows("Connection lost"); }, 30);
    _stage.Wait(5);
  }
  // Other coins land while the popup is open, and then the player claims what it shows.
  void ExpectCountedWhenClaimed(const char* button, const char* before, const char* after) {
    // The button must be ready first, so that the synchronization happens while the reward is
    // shown but not claimed. If that counted the reward, the bar would already differ from the
    // first amount.
    _stage.WaitUntil([&] { return CanTap(button); }, 60);
    _stage.Get<wallet::ICoinWalletModel>().SynchronizeDisplayBalance();
    _stage.Wait(3);
    EXPECT_EQ(CoinsInTheTopBar(), before);
    Tap(button);
    WaitForWords(after);
  }
  std::string CoinsInTheTopBar() { return _stage.TextOf("MoneyBalanceText"); }
};

// One claim brings 250,000 coins and an orb, which holds 60,000 more.
TEST_F(CountersJourney, LeaveOutWhatIsInAnOrbUntilItIsOpened) {
  // The claim takes 2,500,000 to 2,750,000, without the 60,000 in the orb. Opening and collecting
  // the orb then gives 2,810,000.
  GetFeature<Rewards>().RemoveAll();
  GetFeature<Rewards>().Grant("crm", "", JsonObject{{"id", 1}, {"type", "coins"}, {"value", 250'000}});
  GetFeature<Rewards>().Grant("crm", "", OrbWith({JsonObject{{"id", 3}, {"type", "coins"}, {"value", 60'000}}}));
  Start();
  Tap("UncollectedPersistenceRewards/Panel/Claim");
  _stage.WaitUntil([this] { return CanTap("Choice/Open"); }, 20);
  _stage.Wait(3);
  EXPECT_EQ(CoinsInTheTopBar(), "2,750,000");
  Tap("Choice/Open");
  Tap("Collecting/Collect");
  _stage.Wait(5);
  EXPECT_EQ(CoinsInTheTopBar(), "2,810,000");
}

TEST_F(CountersJourney, DoNotTellWhatIsInAnOrbWhenTheConnectionReturns) {
  OpenAnOrbWith({JsonObject{{"id", 1}, {"type", "coins"}, {"value", 500'000}}});
  LoseTheConnectionForAMoment();
  EXPECT_TRUE(CanTap("Choice/Open"));
  // With the content of the closed orb, this would be 3,000,000.
  EXPECT_EQ(CoinsInTheTopBar(), "2,500,000");
}

TEST_F(CountersJourney, LeaveOutASetsRewardUntilItIsClaimedAlsoWhenTheConnectionReturns) {
  GetFeature<Collectables>().AddBoxes(1, -3);
  GetFeature<Collectables>().CompleteSet(1);
  StartToLobby();
  Tap("CollectablesButton");
  WaitForWords("Bronze set complete!");
  LoseTheConnectionForAMoment();
  // The reward of the set is 100,000 coins, which must appear with the claim and not with the
  // connection's return.
  ExpectCountedWhenClaimed("CollectablesSetCompletePopup/Panel/Claim", "2,500,000", "2,600,000");
}

TEST_F(CountersJourney, LeaveOutTheJackpotOfTheCardsUntilItIsClaimed) {
  GetFeature<Collectables>().AddBoxes(1, -3);
  GetFeature<Collectables>().CompleteSet(5);
  Start();
  ExpectCountedWhenClaimed("CollectablesJackpotCardsCompleteView/Panel/Claim", "2,500,000", "4,500,000");
}

TEST_F(CountersJourney, LeaveOutThePrizeOfTheHelpWheelUntilItIsClaimed) {
  GetFeature<OutOfCoins>().OfferWheel();
  StartToLobby();
  Tap("PrizeWheel/Claim");
  for (int i = 0; i < 2; ++i) Tap("View_OOC_Wheel/Fit/Spin");
  ExpectCountedWhenClaimed("OutOfCoinsWheelPopup/Panel/Coins/Collect", "2,500,000", "2,575,000");
}

// The answer to the fetch at the game's end is late.
TEST_F(CountersJourney, DoNotTellWhatIsInAnOrbAfterASlowReturnFromAGame) {
  StartToLobby();
  OpenGameByTaps(1);
  _stage.WaitForView(*ViewDefinitions::Game);
  _stage.Wait(1);
  // Set just before the way home, so that opening the game is not slowed down.
  DelayAnswers("POST /game_updates", 4);
  TapHomeInGame();
  _stage.WaitForLobby();
  Tap("OrbsButton");
  Tap("Choice/Collect");
  _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
  // Outlasts the delay of four seconds, so that the late answer has time to change the counter
  // while the orb is closed.
  _stage.Wait(10);
  EXPECT_TRUE(CanTap("Choice/Open"));
  EXPECT_EQ(CoinsInTheTopBar(), "2,500,000");
}

}  // namespace
}  // namespace qs::sandbox
