#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class TiersJourney : public Journey {
 protected:
  rewards::ITierRewardsModel& Track() { return _stage.Get<rewards::ITierRewardsModel>(); }
  // The shown tier, the server tier and the number of uncollected milestones.
  std::string State() {
    const auto nameOf = [](const auto& tier) { return tier.Value() ? tier.Value()->Name : "none"; };
    return Format("{0} {1} {2}", nameOf(Track().CurrentTier()), nameOf(Track().CurrentServerTier()),
                  Track().UncollectedRewardsCount().Value());
  }
};

TEST_F(TiersJourney, FollowsThePlayersPointsUpTheTrack) {
  StartToLobby();
  EXPECT_EQ(State(), "Bronze Bronze 0");

  const JsonObject points{{"type", "zarnel"}, {"value", 200}};
  Announce({{"event", "event_action_triggered"}, {"rewards", JsonArray{points}}});
  EXPECT_EQ(State(), "Bronze Bronze 1");

  GetPlayer().Add("zarnel", 500);
  StayInBackground(60);
  EXPECT_EQ(State(), "Bronze Silver 2");

  GetPlayer().Add("zarnel", 5000);
  SoftRestart();
  EXPECT_EQ(State(), "Gold Gold 4");
}

}  // namespace
}  // namespace qs::sandbox
