#include <gmock/gmock.h>

#include "api/battle_passes/client.h"
#include "api/runtime/reader.h"
#include "base/completion_source.h"
#include "client/core/network/data_router.h"
#include "client/features/seasons/battle_passes/battle_pass.h"
#include "client/features/seasons/battle_passes/impl/battle_passes_model.h"

namespace qs::seasons {
namespace {

using api::battle_passes::BattlePassTierStatus;
using testing::IsEmpty;
using testing::SizeIs;

class BattlePasses final : public Object, public api::battle_passes::IBattlePassesApi {
 public:
  using Response = std::shared_ptr<api::battle_passes::IBattlePassesStatusResponse>;
  Task<Response> BattlePassesStatus(CancellationToken) override { return Answer.GetTask(); }
  // The next request gets another answer.
  void Reply(const std::string& passes) {
    std::exchange(Answer, {})
        .TrySetResult(
            api::Read<api::battle_passes::BattlePassesStatusResponse>(R"({"battle_passes": [)" + passes + "]}"));
  }
  CompletionSource<Response> Answer;
};

class BattlePassesModelTest : public testing::Test {
 protected:
  BattlePassesModelTest() {
    _container->Instance(_backend).As<api::battle_passes::IBattlePassesApi>();
    _container->Bind<network::DataRouterService>().As<network::IDataRouterService>();
    _model = _container->Create<BattlePassesModel>();
    _model->Initialize();
    _model->BattlePassNewStarscapesRankReached +=
        Action([this] { _heard += _model->IsRankLevelUp() ? "late " : "rank "; });
    _model->BattlePassNewTutorialLevelReached += Action([this] { _heard += "tutorial "; });
  }

  void Fetch(const std::string& passes) {
    Spawn(_model->GetStatus());
    _backend->Reply(passes);
  }
  void Push(const std::string& passes) {
    _container->Get<network::IDataRouterService>().Publish<api::battle_passes::IBattlePassProgressMessage>(
        api::Read<api::battle_passes::BattlePassProgressMessage>(R"({"battle_passes": [)" + passes + "]}"));
  }
  std::string Heard() { return std::exchange(_heard, {}); }

  const std::shared_ptr<Container> _container = Make<Container>();
  const std::shared_ptr<BattlePasses> _backend = Make<BattlePasses>();
  std::shared_ptr<BattlePassesModel> _model;
  std::string _heard;
};

TEST_F(BattlePassesModelTest, MergesPushesIntoThePassesThatScreensHold) {
  Fetch(R"({"id": 7, "current_amount": 90, "start_ts": "2030-01-01T00:00:00Z",
            "source": {"type": "currency", "data": {"type": "starscapes_currency"}},
            "levels": [{"level": 1, "step_amount": 100, "name": "Cadet"}, {"level": 2, "step_amount": 200}],
            "tiers": [{"id": 3, "status": "brand new", "level_rewards": [{"level": 1, "rewards": [{"id": 5}]}]}]})");
  ASSERT_THAT(_model->BattlePasses(), SizeIs(1));
  const std::shared_ptr<BattlePass> pass = _model->BattlePasses().front();
  EXPECT_EQ(pass->Tiers.at(0)->Status, BattlePassTierStatus::Locked) << "so does every unknown status";

  Push(R"({"id": 7, "current_amount": 150, "previous_amount": 120,
           "source": {"data": {"type": "starscapes_currency"}}, "tiers": [{"id": 3, "status": "unlocked"}]},
          {"id": 9, "source": {"data": {"type": "tutorial_zarnel_currency"}}})");
  EXPECT_EQ(pass->CurrentAmount, 150);
  EXPECT_EQ(pass->PreviousAmount, 120);
  EXPECT_EQ(pass->StartTime, DateTime(2030, 1, 1));
  EXPECT_THAT(pass->Levels, SizeIs(2));
  EXPECT_EQ(pass->Levels.at(0)->Name, "Cadet");
  EXPECT_EQ(pass->Tiers.at(0)->Status, BattlePassTierStatus::Unlocked);
  EXPECT_THAT(pass->Tiers.at(0)->LevelRewards.at(0)->Rewards, SizeIs(1));
  ASSERT_TRUE(_model->GetTutorialV4Battlepass());
  EXPECT_EQ(_model->GetTutorialV4Battlepass()->Id, 9);

  Fetch(R"({"id": 9})");
  EXPECT_THAT(_model->BattlePasses(), SizeIs(2)) << "what a response omits stays";
  _model->Reset();
  EXPECT_THAT(_model->BattlePasses(), IsEmpty());
}

TEST_F(BattlePassesModelTest, TellsWhichPushUnlocksATier) {
  const auto push = [this](const std::string& currency, const std::string& status) {
    Push(R"({"id": 1, "source": {"data": {"type": ")" + currency + R"("}}, "tiers": [{"id": 2, "status": ")" + status +
         R"("}]})");
    return Heard();
  };
  EXPECT_EQ(push("starscapes_currency", "unlocked"), "rank ");
  EXPECT_TRUE(_model->IsRankLevelUp());
  EXPECT_EQ(push("tutorial_zarnel_currency", "unlocked"), "tutorial ");
  EXPECT_EQ(push("Starscapes_Currency", "unlocked"), "");
  EXPECT_TRUE(_model->IsRankLevelUp()) << "only the star map's pass changes it";
  EXPECT_EQ(push("starscapes_currency", "locked"), "");
  EXPECT_FALSE(_model->IsRankLevelUp());

  push("starscapes_currency", "unlocked");
  Spawn(_model->GetStatus());
  EXPECT_FALSE(_model->IsRankLevelUp());
  Push(R"({"id": 1})");
  EXPECT_EQ(Heard(), "");
}

TEST_F(BattlePassesModelTest, KeepsANewRankUntilAScreenAsksForThePasses) {
  const std::string unlocked = R"({"id": 1, "current_amount": 150, "source": {"data": {"type": "starscapes_currency"}},
                                   "tiers": [{"id": 2, "status": "unlocked"}]})";
  Push(unlocked);
  Spawn(_model->Refresh());
  _backend->Reply(unlocked);
  EXPECT_TRUE(_model->IsRankLevelUp());
}

}  // namespace
}  // namespace qs::seasons
