/*
 * Checks when the free game's bonus is collected and which bet a free game covers. The tests
 * script what the backend offers, let time pass, then count the collection requests and ask the
 * model whether it has a free game. An offer goes into the start-up data as well as into later
 * answers, so it also holds after a restart.
 */
#include "client/features/bonuses/bonus_service.h"
#include "client/features/crash/crash_game_free_game_model.h"
#include "client/features/crash/game/impl/crash_game_free_game_model.h"
#include "client/features/crash/game/test/crash_game_stage.h"

namespace qs::crash {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

const Json kFreeGame = Json::Parse(R"({"allocated_item_id": "1", "item_type": "free_spins",
    "internal_name": "crash_game_free_spin", "game_id": 42, "max_bet_index": 1})");

class CrashGameFreeGameTest : public testing::Test, protected CrashGameStage {
 protected:
  static Json Bonus(const std::string& members) {
    return Json::Parse(R"({"type": "periodic_bonus", "subtype": "crash_game_free_spin", )" + members + "}");
  }
  // What the backend says from now on.
  void Offer(const std::string& bonus, JsonArray items = {}) {
    // InitData serves the next start; the two answers below serve a client that is already running
    // and asks again.
    InitData["bonuses"] = JsonArray{Bonus(bonus)};
    InitData["allocated_items"] = items;
    const Json update = JsonObject{{"bonuses", InitData["bonuses"]}, {"allocated_items", items}};
    Backend().Answer("POST /api/bonuses/status", {.Body = update.ToString()});
    Backend().Answer("POST /api/game_updates", {.Body = update.ToString()});
  }
  // The backend pays each collection, and sends this answer.
  void PayWithAFreeGame(ScriptedAnswer answer = {.Body = R"({"bonuses": []})"}) {
    Backend().Answer("POST /api/bonuses/collect", [this, answer](const SentRequest&) {
      // Runs when the request comes in, before the answer is given. So the free game is there even
      // if the answer gets lost, and 900 keeps the bonus from being ready again at once.
      Offer(R"("time_left": 900)", {kFreeGame});
      return answer;
    });
  }
  std::size_t CountCollections() { return Backend().Sent("POST /api/bonuses/collect").size(); }
  CrashGameFreeGameModel& Model() { return Get<CrashGameFreeGameModel>(); }
};

TEST_F(CrashGameFreeGameTest, CollectsTheBonusOnlyWhenItIsReadyAndNeeded) {
  // In turn: ready, already collected, ready while a free game is still held, not yet due, and
  // without any time.
  const struct {
    const char* Bonus;
    JsonArray Items;
    std::size_t Collections;
  } cases[] = {{R"("time_left": 0)", {}, 1},
               {R"("time_left": 0, "collected": true)", {}, 0},
               {R"("time_left": 0)", {kFreeGame}, 0},
               {R"("time_left": 30)", {}, 0},
               {R"("id": 1)", {}, 0}};
  StartToLobby();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Bonus);
    // The backend's record goes on across restarts, so each case counts from here.
    const std::size_t before = CountCollections();
    Offer(each.Bonus, each.Items);
    PayWithAFreeGame();
    Restart();
    WaitForLobby();
    Wait(2);
    EXPECT_EQ(CountCollections() - before, each.Collections);
    // A free game is expected if one was collected or already held: 1 + 0 in the first case, 0 + 1
    // in the third, 0 in the others.
    EXPECT_EQ(Model().HasFreeGame(), each.Collections + each.Items.size() > 0);
  }
}

TEST_F(CrashGameFreeGameTest, CollectsItWhenItsTimeHasCome) {
  std::vector<bool> changes;
  Offer(R"("time_left": 30)");
  StartToLobby();
  Model().FreeGameAvailabilityChanged += [&](bool hasFreeGame) { changes.push_back(hasFreeGame); };
  PayWithAFreeGame();
  // The backend is ready from now on, but the client still goes by the 30 it was told at the
  // start. So nothing is collected at 20, and one collection has happened by 40.
  Offer(R"("time_left": 0)");
  Wait(20);
  EXPECT_EQ(CountCollections(), 0u);
  Wait(20);
  EXPECT_EQ(CountCollections(), 1u);
  EXPECT_TRUE(changes.back());

  // No time passes before the next check, so the model has to drop the free game by itself.
  Model().ConsumeFreeGame();
  EXPECT_FALSE(Model().HasFreeGame());
}

TEST_F(CrashGameFreeGameTest, CollectsABonusOnceThatStaysReady) {
  Offer(R"("time_left": 0)");
  // This answer leaves the offer as it was, so the bonus still looks ready afterwards. Collecting
  // on readiness alone would repeat the request.
  Backend().Answer("POST /api/bonuses/collect", {.Body = R"({"bonuses": []})"});
  StartToLobby();
  Wait(10);
  EXPECT_EQ(CountCollections(), 1u);
}

TEST_F(CrashGameFreeGameTest, IsNotDelayedByOtherBonuses) {
  Offer(R"("time_left": 30)");
  PayWithAFreeGame();
  StartToLobby();
  Offer(R"("time_left": 0)");
  Wait(20);
  // Meant for the collection of the other bonus, which is the one request counted at 25. The
  // handler set above stays for the free game's.
  Backend().AnswerOnce("POST /api/bonuses/collect", {.Body = R"({"bonuses": [{"type": "mini_bonus", "id": 5}]})"});
  Get<bonuses::IBonusService>().CollectBonuses({"mini_bonus"}).Ignore();
  Wait(5);
  EXPECT_EQ(CountCollections(), 1u);
  // Brings the time to 40, past the 30 of the first offer. Had the other bonus restarted the
  // countdown at 20, it would end at 50 and the second request would be missing.
  Wait(15);
  EXPECT_EQ(CountCollections(), 2u);
}

TEST_F(CrashGameFreeGameTest, TellsOfAFreeGameWhoseCollectionGotNoAnswer) {
  std::vector<bool> changes;
  Offer(R"("time_left": 5)");
  StartToLobby();
  Model().FreeGameAvailabilityChanged += [&](bool hasFreeGame) { changes.push_back(hasFreeGame); };
  // The backend pays, but its answer is dropped. The model must learn of the free game from a
  // later update, and must not collect a second time.
  PayWithAFreeGame({.Fault = Mishap::Drop});
  Offer(R"("time_left": 0)");
  Wait(30);
  EXPECT_EQ(CountCollections(), 1u);
  ASSERT_FALSE(changes.empty());
  EXPECT_TRUE(changes.back());
}

TEST_F(CrashGameFreeGameTest, CoversTheBetOfItsStep) {
  // The step is an index into the two bet levels: 1 gives 200. Steps outside them, 7 and -1, fall
  // back to the first level, 100.
  const struct {
    int Step;
    std::int64_t Bet;
  } cases[] = {{0, 100}, {1, 200}, {7, 100}, {-1, 100}};
  Response["bet_levels"] = Json::Parse(R"([{"bet_enabled": true, "bet_value": 100},
      {"bet_enabled": true, "bet_value": 200}])");
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Step);
    JsonObject item = kFreeGame.Members();
    item["max_bet_index"] = each.Step;
    InitData["allocated_items"] = JsonArray{item};
    // True in the first pass alone, which starts the client; the later ones restart it to read the
    // changed item.
    if (&each == cases) {
      StartToLobby();
      EXPECT_EQ(Model().MinBetCovered(), 0) << "no game has loaded";
    } else {
      Restart();
      WaitForLobby();
    }
    // The bet levels come with the game's own data, so the covered bet is known only after
    // loading.
    ASSERT_FALSE(FailureOf(Load()));
    EXPECT_EQ(Model().MinBetCovered(), each.Bet);
  }
}

}  // namespace
}  // namespace qs::crash
