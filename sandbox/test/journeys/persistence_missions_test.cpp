#include "client/core/app/server_time_provider.h"
#include "client/features/missions/mission.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class PersistenceJourney : public Journey {
 protected:
  persistence_missions::IPersistenceModel& Model() { return _stage.Get<persistence_missions::IPersistenceModel>(); }
  std::vector<std::string> Active() {
    std::vector<std::string> ids;
    for (const auto& each : Model().AllActivePersistenceMissions()) ids.push_back(each->InstanceId);
    return ids;
  }
  std::size_t WaitingRewards() { return GetFeature<Rewards>().Uncollected().size(); }
};

TEST_F(PersistenceJourney, TheRewardsOfARunningMissionWaitAndThoseOfAnEndedOneAreOffered) {
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  EXPECT_THAT(Active(), testing::ElementsAre("trail", "space", "cave"));
  GetFeature<Missions>().Advance({{"total_spins", 3}}, 14);
  GetFeature<Missions>().Advance({{"bet_amount", 20'000}}, 14, 4'000);  // this bet is too low
  EXPECT_EQ(WaitingRewards(), 1u);
  GetFeature<Missions>().Advance({{"bet_amount", 20'000}}, 14, 5'000);
  EXPECT_EQ(WaitingRewards(), 3u);
  SoftRestart();
  EXPECT_TRUE(IsInLobby()) << "the rewards of a running mission are not left over";

  GetFeature<Missions>().EndAt("trail", DateTime::UtcNow());
  SoftRestart();
  EXPECT_THAT(Active(), testing::ElementsAre("space", "cave"));
  _stage.WaitForView(*views::ViewDefinitions::UncollectedPersistenceRewards);
}

}  // namespace
}  // namespace qs::sandbox
