/*
 * Checks that pushed progress reaches the model of the battle passes, raises its event once and
 * still holds when the status is fetched again.
 */
#include "client/features/seasons/battle_passes/battle_pass.h"
#include "client/features/seasons/battle_passes/battle_passes_model.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class BattlePassesJourney : public Journey {};

TEST_F(BattlePassesJourney, FollowTheBackend) {
  StartToLobby();
  auto& passes = _stage.Get<seasons::IBattlePassesModel>();
  Await(passes.GetStatus());
  ASSERT_EQ(passes.BattlePasses().size(), 2u);
  const auto ranks = passes.BattlePasses().front();

  int newRanks = 0;
  passes.BattlePassNewStarscapesRankReached += Action([&] { ++newRanks; });
  AnnounceFile("pushes/battle_passes_progress.json");
  EXPECT_EQ(newRanks, 1);
  EXPECT_TRUE(passes.IsRankLevelUp());
  EXPECT_EQ(ranks->CurrentAmount, 120);

  // This fetch would bring back the old amount if only the client had learned of the push.
  Await(passes.GetStatus());
  EXPECT_EQ(ranks->CurrentAmount, 120) << "the backend has kept it";
}

}  // namespace
}  // namespace qs::sandbox
