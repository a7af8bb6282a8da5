/*
 * Checks the weekly strikes from the objectives to their rewards, and the ways that lead to their
 * screen: the lobby button, a banner and an offer. Progress is set directly on the backend's
 * missions, so no test has to play dozens of rounds. After a claim the client's coins are compared
 * with the backend's, also when the screen has closed early or the week has run out.
 */
#include "sandbox/backend/strikes.h"
#include "client/features/crash/game/crash_game_debug_manager.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class StrikesJourney : public Journey {
 protected:
  // Plays nothing: it only moves the backend's counter, and the client learns of it from there.
  void Spin(int times) { GetFeature<Missions>().Advance({{"total_spins", times}}); }
  void ChargeTheReward() {
    // Both counters are needed together, the number of spins and the amount bet. The wait lets the
    // progress reach the client.
    GetFeature<Missions>().Advance({{"total_spins", 40}, {"bet_amount", 500'000}});
    _stage.Wait(2);
  }
};

TEST_F(StrikesJourney, LeadFromABannerToTheRewardOfAnObjective) {
  StartToLobby();
  Tap("ZarnelStrikesButton");
  _stage.WaitForView(*ViewDefinitions::ZarnelStrikesView);
  WaitForWords("Spin 10 times");
  Tap("ZarnelStrikesView/Close");
  ReachLobby();

  Spin(10);
  Tap("StrikesBanner/Panel/Open");
  _stage.WaitForView(*ViewDefinitions::ZarnelStrikesView);
  const std::int64_t coins = ClientCoins();
  Tap("StrikesObjective/Claim/Button");
  _stage.Wait(4);
  EXPECT_EQ(ClientCoins(), coins + 20'000);
  EXPECT_FALSE(CanTap("StrikesObjective/Claim/Button"));
  // The new start fetches the balance again, which shows that the coins were paid on the backend
  // and not just counted up on the screen.
  SoftRestart();
  ExpectBackendsBalance();
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 1u);
}

TEST_F(StrikesJourney, OpenFromABannerOnceThePlayerHasCashedOutOfTheCrashGame) {
  StartToLobby();
  // One short of the ten spins the objective asks for, so the round in the crash game completes
  // it.
  Spin(9);
  Tap("ExpandButton");
  Tap("CrashGameButton");
  _stage.WaitForView(*ViewDefinitions::Game);
  // Set before the bet, since it applies to the next rounds. With a multiplier of 50 the round
  // lasts long enough to cash out.
  _stage.Get<crash::CrashGameDebugManager>().SetTestMultipliersForNextRounds({50});
  Tap("PlaceBet");
  Tap("CashOut");
  Tap("StrikesBanner/Panel/Open");
  _stage.WaitForView(*ViewDefinitions::ZarnelStrikesView);
}

TEST_F(StrikesJourney, CountAnOrbAlthoughTheScreenHasClosed) {
  const Json orb = GetBackend().File("data/strikes.json")["week"]["level_rewards"][0]["rewards"][0];
  StartToLobby();
  Spin(10);
  GetFeature<Rewards>().Grant("zarnel_strike_objective", "strikes-1", orb);
  // The answer takes longer than closing the screen, so the reward arrives when its view is gone.
  // The wait of 6 below outlasts the delay of 2.
  DelayAnswers("/rewards/collect", 2);
  Tap("ZarnelStrikesButton");
  Tap("StrikesObjective/Claim/Button");
  Tap("ZarnelStrikesView/Close");
  _stage.Wait(6);
  ReachLobby();
  ExpectBackendsBalance();
}

// The last day of the week ends while the player looks at the screen.
TEST_F(StrikesJourney, EndWithTheRewardsOfTheDayAndTheWeek) {
  GetFeature<Strikes>().EndIn(120);
  StartToLobby();
  ChargeTheReward();
  Tap("ZarnelStrikesButton");
  WaitForWords("Fully charged!");
  // The week ends 120 seconds after it was set, so the limit of 150 leaves a margin.
  WaitForWords("Time's up", 150);
  Tap("Expired/Panel/Ok");

  // Read before the popups, which follow in a fixed order: the reward of the day, those of the
  // objectives, then the orb of the week. Together they bring 260,000 coins.
  const std::int64_t coins = ClientCoins();
  Tap("ZarnelStrikesDailyRewardCollectionPopup/Panel/Open");
  Tap("ZarnelStrikesDailyRewardCollectionPopup/Panel/Claim");
  Tap("UncollectedPersistenceRewards/Panel/Claim");  // of the objectives
  Tap("ZarnelStrikesFinalOrbPopup/Panel/Claim");
  _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
  FindBackToTheLobby();
  ReachLobby();
  EXPECT_FALSE(_stage.Find("ZarnelStrikesButton").IsActive());
  EXPECT_EQ(ClientCoins(), coins + 260'000);
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(StrikesJourney, TellOnceOfOrbsThatArePaidInTheBackground) {
  GetBackend().AddTo("/init", [](const Request&) {
    const Json flag = JsonObject{{"name", "async_zs_reward_process"}, {"value", "enabled"}};
    return JsonObject{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
  });
  // The week is over before the client starts, so the popup meets the player on the way to the
  // lobby.
  GetFeature<Strikes>().EndIn(0);
  Start();
  _stage.WaitForView(*ViewDefinitions::ZarnelStrikesAsyncRewardsPopup);
  Tap("Great");
  ReachLobby();
  SoftRestart();
  // The restarted client must stand in the lobby at once, with no second popup to close.
  EXPECT_TRUE(IsInLobby());
}

TEST_F(StrikesJourney, OpenFromAnOffer) {
  StartToLobby();
  AnnounceFile("pushes/crm_strikes.json");
  Tap("Popup_MultiTargetCrm/_imageButton");
  _stage.WaitForView(*ViewDefinitions::ZarnelStrikesView);
}

}  // namespace
}  // namespace qs::sandbox
