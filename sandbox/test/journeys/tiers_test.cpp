/*
 * Follows the player's tier and uncollected milestones as points arrive by push, by reward, by
 * gift or straight on the backend. The client keeps a tier that it shows apart from the one that
 * the server reports, and most checks compare the two through State(). Changes made on the
 * backend's player reach the client only when it asks again, so the tests go to the background and
 * back, or restart, before they look.
 */
#include "client/core/network/meridial_error.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/daily_wheel.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class TiersJourney : public Journey {
 protected:
  rewards::ITierRewardsModel& Track() { return _stage.Get<rewards::ITierRewardsModel>(); }
  // The shown tier, the server tier and the number of uncollected milestones.
  std::string State() {
    // A tier that is not known yet gives "none". A result such as "Bronze Silver 2" means that the
    // server is at Silver while the client still shows Bronze, with two milestones to collect.
    const auto nameOf = [](const auto& tier) { return tier.Value() ? tier.Value()->Name : "none"; };
    return Format("{0} {1} {2}", nameOf(Track().CurrentTier()), nameOf(Track().CurrentServerTier()),
                  Track().UncollectedRewardsCount().Value());
  }
  bool ShowsBadge() { return _stage.Find("TopBar/UncollectedRewardWidget/Badge").IsActive(); }
};

TEST_F(TiersJourney, FollowsThePlayersPointsUpTheTrack) {
  StartToLobby();
  EXPECT_EQ(State(), "Bronze Bronze 0");
  EXPECT_FALSE(ShowsBadge());

  const JsonObject points{{"type", "zarnel"}, {"value", 200}};
  // The push itself must raise the count, before the client asks the backend for anything.
  Announce({{"event", "event_action_triggered"}, {"rewards", JsonArray{points}}});
  EXPECT_EQ(State(), "Bronze Bronze 1");
  EXPECT_TRUE(ShowsBadge());
  StayInBackground(60);  // the counter follows
  WaitForWords("You reached your next reward!", 5);

  GetPlayer().Add("zarnel", 500);
  StayInBackground(60);
  // Coming back moves only the server's tier. The shown one stays behind until the player is told,
  // or until a restart as below, where both are Gold.
  EXPECT_EQ(State(), "Bronze Silver 2");

  GetPlayer().Add("zarnel", 5000);
  SoftRestart();
  EXPECT_EQ(State(), "Gold Gold 4");
}

TEST_F(TiersJourney, TellsOfATierThatARewardHasBrought) {
  // Granted before the start, so that the reward already waits in the lobby. Its 700 points are
  // enough for Silver.
  GetFeature<Rewards>().Grant("crm", "", JsonObject{{"type", "zarnel"}, {"value", 700}});
  StartToLobby();
  Tap("UncollectedPersistenceRewards/Panel/Claim");
  WaitForWords("A new tier!");
}

// It brings a second bonus game of three, which the client has fetched already when the player closes the popup.
TEST_F(TiersJourney, LeavesRoomForBonusesWhenATierHasBroughtOne) {
  GetFeature<Rewards>().Grant("crm", "", JsonObject{{"type", "zarnel"}, {"value", 700}});
  StartToLobby();
  Tap("UncollectedPersistenceRewards/Panel/Claim");
  WaitForWords("A new tier!");
  StayInBackground(60);
  TapAnExit();
  // Gives a wrong message the time to appear; without the wait its absence would prove little.
  _stage.Wait(1);
  EXPECT_FALSE(_stage.Shows("Bonuses full"));
}

TEST_F(TiersJourney, TellsOfATierThatAGiftHasBrought) {
  StartToLobby();
  const JsonObject gift{{"target", JsonObject{{"type", "zarnel_points"}, {"points", 700}}}};
  // The gift is laid over the delivery method of the push file, and the rest of the push stays as
  // it is there.
  Announce(Merged(GetBackend().File("pushes/crm_welcome.json"), JsonObject{{"delivery_method", gift}}).Members());
  Tap("Popup_MultiTargetCrm/_imageButton");
  WaitForWords("A new tier!");
}

TEST_F(TiersJourney, CountsRightWhenTheBalanceArrivesAfterTheRewards) {
  StartToLobby();
  GetPlayer().Add("zarnel", 700);
  _stage.Step();  // the backend grants the milestones
  // Written after the step above, so this late answer already holds the 700 points.
  ScriptedAnswer slow = Success(JsonObject{{"user", GetPlayer().ToJson()}});
  slow.Seconds = 2;
  _stage.Backend().AnswerOnce("POST */game_updates", slow);
  _stage.Backend().AnswerOnce("GET */payments/unseen_payments", Success());  // brings the balance too otherwise

  StayInBackground(60);
  // The rewards have arrived and the balance has not: two milestones, but still the old tier. Two
  // seconds later the tier follows, and the count must stay at 2 and not grow again with the
  // balance.
  EXPECT_EQ(State(), "Bronze Bronze 2");
  _stage.Wait(2);
  EXPECT_EQ(State(), "Bronze Silver 2");
}

TEST_F(TiersJourney, ShowsTheTierBeforeABonusWithTheSecondTierLadder) {
  // The flag must be in place before the start, because the client receives it with the answer to
  // /init.
  GetBackend().AddTo("/init", [](const Request&) {
    const JsonObject flag{{"name", "zarnel_extra_tiers_v2"}, {"value", "enabled"}};
    return JsonObject{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
  });
  StartToLobby();
  Tap("BonusArea/Play");
  _stage.WaitForView(*views::ViewDefinitions::BonusReadyTransitionView);
  EXPECT_TRUE(_stage.Shows("Tier 1"));
  _stage.WaitForView(*views::ViewDefinitions::HoldAndSpinBonusTiersView);
  WaitForWords("Higher tiers win more");
  _stage.WaitUntil([&] { return IsInLobby(); }, 60);

  GetFeature<DailyWheel>().EndWait();
  // The client learns that the wheel is ready only when it comes back.
  StayInBackground(60);
  Tap("DailySpin_View/Info");
  _stage.WaitForView(*views::ViewDefinitions::DailySupremeSpinTutorialSpinTier);
  EXPECT_TRUE(_stage.Shows("The higher your tier, the more you win."));
}

TEST_F(TiersJourney, ShowsTheTierOfANewAccountAfterTheTokenIsRefused) {
  const Player newPlayer = GetPlayer();  // has a lower update version than the player below
  GetPlayer().Set("zarnel", JsonObject{{"tier_id", 3}});
  StartToLobby();
  EXPECT_EQ(State(), "Gold Gold 0");

  // Puts the copy back, so the backend now knows a player with fewer points and an older version
  // than the client has seen.
  GetPlayer() = newPlayer;
  FailOnce("/init", Refusal(network::MeridialError::AuthenticationFailed, "Unknown token"));
  SoftRestart();
  // One install belongs to the first start and one follows the refused token. The new account's
  // Bronze must then replace Gold, although its version is lower.
  EXPECT_EQ(CountRequests("POST /install"), 2u);
  EXPECT_EQ(State(), "Bronze Bronze 0");
}

}  // namespace
}  // namespace qs::sandbox
