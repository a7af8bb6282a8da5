/*
 * Tests the free spin model inside a started client stage. Items arrive in the initial data or in
 * a published game update, and the results are read through both of the model's interfaces. The
 * fixture opens game 7 and counts the Updated events, and the tests then vary the item, the bet
 * ladder and the kind of use.
 */
#include "client/features/slots/services/free_spin_model.h"

#include <gmock/gmock.h>

#include "api/games_play/records.h"
#include "api/init/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/network/data_router.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/slots/player/free_spin_provider.h"
#include "client/features/slots/player/testing/scripted_player.h"
#include "client/features/slots/services/impl/free_spin_model.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/features/slots/unified_player.h"

namespace qs::slots {
namespace {

using testing::ElementsAre;

// The defaults describe a single-use item for any game that covers the first two steps of the
// ladder.
Json FreeSpin(const char* name, int gameId = -1, int maxBetIndex = 1, const char* usage = "single_use") {
  return JsonObject{{"item_type", "free_spins"},
                    {"internal_name", name},
                    {"game_id", gameId},
                    {"max_bet_index", maxBetIndex},
                    {"usage_type", usage}};
}

// Game 7 is open. The model is first used after the start, which granted the free spin "welcome".
class FreeSpinModelTest : public testing::Test {
 protected:
  FreeSpinModelTest() {
    _stage.InitData["allocated_items"] = JsonArray{FreeSpin("welcome")};
    // Has to be registered before the model is first resolved, because the model injects its
    // session when it is created.
    _stage.Container()
        .Instance(std::make_shared<FakeGameSession>(7))
        .As<ICurrentGameSession>()
        .OnlyInto<FreeSpinModel>();
    _stage.StartToLobby();
    // Resolving the provider creates the model after the start, so it finds "welcome" in place and
    // the count begins at 0.
    Provider().Updated += [this] { ++_updates; };
  }

  IFreeSpinModel& FreeSpins() { return _stage.Get<IFreeSpinModel>(); }
  IFreeSpinProvider& Provider() { return _stage.Get<IFreeSpinProvider>(); }
  rewards::IAllocatedItemsModel& Items() { return _stage.Get<rewards::IAllocatedItemsModel>(); }

  // Takes the path of a real game update through the router. The new list replaces the old one, so
  // "welcome" is gone after the first grant.
  void Grant(JsonArray items) {
    _stage.Get<network::IDataRouterService>().Publish<api::init::IGameUpdate>(
        api::FromJson<api::init::GameUpdate>(JsonObject{{"allocated_items", std::move(items)}}));
  }
  std::vector<std::string> ItemNames() {
    std::vector<std::string> names;
    for (const auto& each : Items().AllocatedItems()) names.push_back(each->GetInternalName());
    return names;
  }

  // Declared before _stage and so destroyed after it, because the handler added in the constructor
  // writes to it.
  int _updates = 0;
  app::ClientStage _stage;
};

TEST_F(FreeSpinModelTest, CoversTheBetsUpToItsStepInItsGame) {
  ASSERT_TRUE(FreeSpins().CanApplyFreeSpin());
  // The item applies already, but without a ladder there is no bet to name.
  EXPECT_EQ(Provider().MinBetCovered(), 0) << "no game has loaded";
  EXPECT_FALSE(Provider().IsEligibleForFreeSpin());

  // The player and the test share this ladder, so the changes made in the loop below reach the
  // model.
  const auto ladder = std::make_shared<BetConfiguration>(*api::Read<BetConfiguration::BetLevels>(R"([
      {"bet_enabled": true, "bet_value": 100}, {"bet_enabled": true, "bet_value": 200},
      {"bet_enabled": true, "bet_value": 500}])"));
  _stage.Get<IUnifiedPlayer>().SetSpecificPlayer(Make<ScriptedPlayer>(ladder));
  // In the row with index 5, the index lies outside the three steps, so MinBetCovered falls back
  // to 100, yet all bets are eligible because their indices 0 to 2 do not exceed 5. In the last
  // row, 200 has index 1, above the maximum of 0, and is eligible only as the minimum bet.
  const struct {
    int GameId, MaxBetIndex, MinBet, Covered;
    std::vector<int> EligibleBets;
  } cases[] = {
      {7, 1, 100, 200, {100, 200}}, {-1, 0, 100, 100, {100}},
      {12, 1, 100, 0, {}},          {7, 5, 100, 100, {100, 200, 500}},  // not a step of the ladder
      {7, -1, 100, 100, {100}},     {7, 0, 200, 100, {200}},            // the minimum bet is always eligible
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    Grant({FreeSpin("gift", each.GameId, each.MaxBetIndex)});
    ladder->SetMinMaxBets(each.MinBet, 500);
    EXPECT_EQ(Provider().MinBetCovered(), each.Covered);
    std::vector<int> eligible;
    for (const int bet : {100, 200, 500}) {
      ladder->ReportCurrentTotalBet(bet);
      // A bet below the row's minimum is left out, since the player could not choose it.
      if (bet >= each.MinBet && Provider().IsEligibleForFreeSpin()) eligible.push_back(bet);
    }
    EXPECT_EQ(eligible, each.EligibleBets);
  }
}

TEST_F(FreeSpinModelTest, LeavesTheCrashGamesItemAlone) {
  // The label and the crash game's item come first, so "first" is found only if both type and name
  // are checked.
  Grant({JsonObject{{"item_type", "label"}, {"internal_name", "label"}}, FreeSpin("crash_game_free_spin"),
         FreeSpin("first"), FreeSpin("second")});
  EXPECT_EQ(FreeSpins().CurrentFreeSpin()->GetInternalName(), "first");
  // The one update counted comes from the grant, which replaced "welcome" with "first".
  Items().RemoveAllItems(rewards::AllocatedItemType::Label);
  EXPECT_EQ(_updates, 1) << "the same item is still current";

  // Uses up "first" but takes "second" out as well.
  Provider().ConsumeFreeSpin();
  EXPECT_THAT(ItemNames(), ElementsAre("crash_game_free_spin"));
  EXPECT_EQ(FreeSpins().CurrentFreeSpin(), nullptr);
  EXPECT_FALSE(FreeSpins().CanApplyFreeSpin());
}

TEST_F(FreeSpinModelTest, KeepsAMultiUseItemButReportsItsUse) {
  Grant({FreeSpin("pack", -1, 1, "multi_use")});
  Provider().ConsumeFreeSpin();
  EXPECT_THAT(ItemNames(), ElementsAre("pack"));
  // One update is for the granted item and one for its use, though the use left the list
  // unchanged.
  EXPECT_EQ(_updates, 2);
}

}  // namespace
}  // namespace qs::slots
