#include "sandbox/backend/missions.h"

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/core/network/data_router.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_model.h"
#include "client/features/wallet/wallet_model.h"
#include "engine/testing/net/scripted_push_server.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class MissionsJourney : public Journey {
 protected:
  missions::IMissionsModel& ClientMissions() { return _stage.Get<missions::IMissionsModel>(); }

  std::int64_t ProgressOf(const std::string& objectiveId) {
    for (const auto& each : missions::MissionExtensions::GetAllObjectives(ClientMissions().AllMissions())) {
      if (each->InstanceId == objectiveId) return each->Targets.at(0)->Value;
    }
    return -1;
  }
  void Play(const std::string& objectiveType, std::int64_t amount, int gameId = 0) {
    GetFeature<Missions>().Advance(objectiveType, amount, gameId);
    _stage.Wait(1);
  }
  void Await(const Task<>& task) {
    _stage.WaitUntil([&] { return task.IsDone(); });
    task.Result();
  }
};

TEST_F(MissionsJourney, LoadsAtTheStartAndFollowsPushedProgress) {
  StartToLobby();
  ASSERT_EQ(ClientMissions().DailyMissions().size(), 3u);
  AnnounceFile("pushes/missions_progress.json");
  EXPECT_EQ(ProgressOf("warm-up-1"), 15);

  Play("win_amount", 1000);  // counts only after the spins
  Play("total_spins", 6);
  EXPECT_EQ(ProgressOf("warm-up-1"), 20);
  EXPECT_EQ(ClientMissions().DailyMissions()[0]->CompletedObjectiveCount(), 1);
  Play("win_amount", 300);
  EXPECT_EQ(ProgressOf("warm-up-2"), 300);

  Play("bet_amount", 500, 3);
  Play("bet_amount", 900, 102);
  EXPECT_EQ(ProgressOf("high-roller-1"), 500);
  EXPECT_EQ(CountRequests("POST /missions"), 1u);
}

TEST_F(MissionsJourney, GrantsTheRewardsOfACompletedObjectiveOnce) {
  using api::shared::RewardSourceType;
  using testing::FieldsAre;
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  const auto pushed = std::make_shared<std::vector<std::tuple<RewardSourceType, std::string, std::int64_t>>>();
  _stage.Get<network::IDataRouterService>().Subscribe<api::missions::IMissionProgressPush>([pushed](const auto& push) {
    for (const auto& each : push->Rewards->Rewarded) pushed->emplace_back(each->Source, each->LinkedId, each->Item->Id);
  });

  Play("total_spins", 19);
  EXPECT_THAT(*pushed, testing::IsEmpty());
  Play("total_spins", 1);
  Play("total_spins", 1);
  Play("total_big_wins", 3);
  Play("total_big_wins", 1);
  EXPECT_THAT(*pushed, testing::ElementsAre(FieldsAre(RewardSourceType::Objective, "warm-up-1", 101),
                                            FieldsAre(RewardSourceType::MissionChaseObjective, "chase-1", 105)));
  EXPECT_EQ(GetFeature<Rewards>().Uncollected().size(), 2u);
}

TEST_F(MissionsJourney, CatchesUpAfterASoftRestartAndAfterTheBackground) {
  StartToLobby();
  _stage.PushServer().End(Parting::Drop);  // so that the client misses the progress
  Play("total_spins", 3);
  ASSERT_EQ(ProgressOf("warm-up-1"), 0);
  SoftRestart();
  EXPECT_EQ(ProgressOf("warm-up-1"), 3);

  _stage.PushServer().End(Parting::Drop);
  Play("total_spins", 4);
  ASSERT_EQ(ProgressOf("warm-up-1"), 3);
  StayInBackground(60);
  _stage.Wait(3);
  EXPECT_EQ(ProgressOf("warm-up-1"), 7);
  EXPECT_EQ(CountRequests("/init"), 2u);
}

TEST_F(MissionsJourney, ReplaysAMissionAndPaysForARetry) {
  StartToLobby();
  Play("total_spins", 20);
  Await(ToTask(ClientMissions().ReplayMission("warm-up", 1)));
  EXPECT_EQ(ProgressOf("warm-up-1"), 20);

  const DateTime firstEnd = ClientMissions().AllMissions().back()->CompletionEndTime.value();
  Await(ClientMissions().RetryMission("chase"));
  EXPECT_EQ(_stage.Get<wallet::IDiamondWalletModel>().ServerBalance().Value(), 1000);
  EXPECT_ANY_THROW(Await(ClientMissions().RetryMission("warm-up")));

  Await(ClientMissions().GetMissions());
  EXPECT_EQ(ProgressOf("warm-up-1"), 0);
  EXPECT_GT(ClientMissions().AllMissions().back()->CompletionEndTime, firstEnd);
}

TEST_F(MissionsJourney, ReachesTheLobbyWithoutAPopupWhenTheFetchFails) {
  FailOnce("POST /missions");
  StartToLobby();
  EXPECT_FALSE(ClientMissions().MissionsReceived().Value());
  EXPECT_FALSE(_stage.Shows("could not be loaded"));
}

}  // namespace
}  // namespace qs::sandbox
