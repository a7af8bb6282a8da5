/*
 * Drives whole rounds of a native slot game through GameStage, which plays the engine's events and
 * the backend's answers, and compares the requests, engine calls and client events that come out.
 * The Take methods hand over what has gathered and start afresh, so a check sees what happened
 * since the one before it. TakeRequests also gives the backend time to answer, which is why calls
 * and events are often checked both before and after it. The jackpot tests extend the same fixture
 * with two jackpots and their values.
 */
#include <limits>
#include <numeric>
#include <random>

#include "client/features/native_slots/rounds/test/game_stage.h"
#include "client/features/slots/player/free_spin_provider.h"
#include "client/features/slots/player/game_balance_provider.h"
#include "client/features/slots/player/in_game_jackpots_storage_reader.h"
#include "client/features/slots/services/free_spin_model.h"
#include "client/features/slots/services/in_game_jackpots_storage.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::native_slots {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using testing::StartsWith;

constexpr const char* kFeature = R"({"token":3,"win":20})";

class RoundTest : public testing::Test {
 protected:
  // Opening the game makes engine calls of its own, setEnabled and setBalance. They are dropped
  // here, so that a test's first TakeCalls shows only what the test itself has caused.
  void OpenGame() {
    _game.OpenGame();
    _game.TakeCalls();
  }

  GameStage _game;
};

TEST_F(RoundTest, PlacesAndSettlesTheBetInOneRequest) {
  OpenGame();
  _game.StartRound();
  // The bet is held back, so that the settlement can join it in one process_spin.
  EXPECT_THAT(_game.TakeRequests(), IsEmpty());
  _game.EndRound();
  _game.PresentRound();
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("PlayStarted", "SpinStarted 100"));
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("setEnabled [false]", "setBalance [1000]"));

  // The answer brings 1000 - 100 + 50 = 950. Token 1 is the bet and token 2 the settlement, though
  // the settlement stands first in the JSON.
  EXPECT_THAT(_game.TakeRequests(),
              ElementsAre(R"(process_spin {"settle_bet_tolvar_params":{"token":2,"wager":100,"win":50},)"
                          R"("place_bet_tolvar_params":{"wager":100,"token":1,"signature":"a"},)"
                          R"("use_free_spin_items":false,"user_id":"1001","game_id":42,"tolvar_params":null})"));
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("setBalance [950]", "setEnabled [true]", "clearRecoveryData"));
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("SpinEnded 50", "PlayEnded"));
}

TEST_F(RoundTest, LastsUntilItHasBeenShown) {
  OpenGame();
  _game.StartRound();
  _game.EndRound();
  _game.TakeRequests();
  // The answer comes before the round has been shown, so unlike in the test above the engine is
  // not disabled, but the recovery data stays until PresentRound.
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("setBalance [950]"));
  EXPECT_TRUE(_game.Player->IsPlaying());
  _game.PresentRound();
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("clearRecoveryData", "setBalance [950]"));
  EXPECT_FALSE(_game.Player->IsPlaying());
}

TEST_F(RoundTest, SendsOneRequestAtATime) {
  OpenGame();
  _game.Backend().Answer(GameStage::kRoutes, [](const SentRequest&) {
    ScriptedAnswer slow = GameStage::NewBalance(950);
    slow.Frames = 20;
    return slow;
  });
  _game.StartRound();
  // A feature win between the two keeps the settlement from joining the bet, so the round takes
  // three requests instead of one process_spin.
  _game.Send("featureTotalWinChanged", kFeature);
  _game.EndRound();
  EXPECT_THAT(_game.TakeRequests(),
              ElementsAre(R"(place_bet {"user_id":"1001","game_id":42,)"
                          R"("tolvar_params":{"wager":100,"token":1,"signature":"a"},"use_free_spin_items":false})"));
  _game.Step(20);
  EXPECT_THAT(_game.TakeRequests(),
              ElementsAre(R"(feature_win {"user_id":"1001","game_id":42,"tolvar_params":{"token":3,"win":20}})"));
  _game.Step(20);
  EXPECT_THAT(_game.TakeRequests(), ElementsAre(StartsWith("settle_bet {")));
}

// An engine that sends the events of a round while the client asks it to spin, and a backend that takes 0 to 5 frames.
TEST_F(RoundTest, ReportsEveryRoundOnceAndInOrder) {
  OpenGame();
  std::mt19937 random(7);
  int sent = 0, balance = 1'000'000;
  std::int64_t answered = 0;  // the frame of the last answer
  std::vector<int> received;
  _game.Backend().Answer(GameStage::kRoutes, [&](const SentRequest& request) {
    const std::int64_t now = _game.Engine().Time().Frame;
    // A request at frame 10 with an answer after 3 frames sets answered to 13: the next one fails
    // at frame 12 and passes at 13.
    EXPECT_GE(now, answered) << "the backend still works on the request before";
    const Json body = Json::Parse(request.Body);
    // The bet is read before the settlement, although process_spin names them the other way round,
    // so that the tokens are received in the order of the events. A member that is absent or null
    // is skipped.
    for (const char* name : {"place_bet_tolvar_params", "settle_bet_tolvar_params", "tolvar_params"}) {
      const Json& event = body[name];
      if (event.IsNull()) continue;
      received.push_back(event["token"].As<int>());
      balance += event["win"].Or(0) - event["bet"].Or(0);
    }
    ScriptedAnswer answer = GameStage::NewBalance(balance);
    answer.Frames = static_cast<int>(random() % 6);
    answered = now + answer.Frames;
    return answer;
  });
  const auto send = [&](const char* event, const char* member = "", int value = 0) {
    _game.Send(event, Json(JsonObject{{"token", ++sent}, {member, value}}).ToString());
  };
  _game.Slot().Called = [&](const std::string& call, const std::string&) {
    if (call != "spin") return;
    send("roundStarted", "bet", 100);
    if (random() % 3 == 0) send("featureTotalWinChanged");
    if (random() % 3 == 0) _game.Step(static_cast<int>(random() % 4));
    send("roundEnded", "win", static_cast<int>(random() % 200));
    _game.PresentRound();
  };
  for (int round = 0; round < 100; ++round) {
    _game.Player->Spin();
    _game.WaitUntil([&] { return !_game.Player->IsPlaying(); });
  }
  // The tokens must be exactly 1 to sent. A lost, repeated or swapped event makes the lists
  // differ.
  std::vector<int> expected(sent);
  std::iota(expected.begin(), expected.end(), 1);
  EXPECT_EQ(received, expected);
  EXPECT_EQ(_game.Get<slots::IGameBalanceProvider>().Balance().Value(), balance);
}

TEST_F(RoundTest, PlacesNoBetWhileAnotherRequestWaits) {
  OpenGame();
  _game.Send("featureTotalWinChanged", kFeature);
  _game.StartRound();  // only waits for the request in flight
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("PlayStarted", "SpinStarted 100"));
  // The feature win is in flight and the first bet already waits, so this one is refused with an
  // error and never reaches the backend.
  _game.StartRound();
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("PlayStarted", "SpinStarted 100", "Error 5018"));
  EXPECT_THAT(_game.TakeRequests(), ElementsAre(StartsWith("feature_win"), StartsWith("place_bet")));
}

TEST_F(RoundTest, EndsWithoutEnoughCoins) {
  OpenGame();
  // Refusal 4005 is reported as BalanceInsufficient and the round still ends, here with a win of
  // 0, while refusal 17 in the next test leaves the round open.
  _game.Backend().Answer(GameStage::kRoutes, GameStage::Refusal(4005));
  _game.StartRound();
  _game.EndRound(0);
  _game.PresentRound();
  _game.TakeRequests();
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("PlayStarted", "SpinStarted 100", "BalanceInsufficient", "SpinEnded 0",
                                              "PlayEnded", "BalanceInsufficient"));
}

TEST_F(RoundTest, StaysDisabledIfItCannotBeSettled) {
  OpenGame();
  _game.Backend().Answer(GameStage::kRoutes, GameStage::Refusal(17));
  _game.StartRound();
  _game.EndRound();
  _game.PresentRound();
  _game.TakeRequests();
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("PlayStarted", "SpinStarted 100", "Error 5018", "Error 5019"));
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("setEnabled [false]", "setBalance [1000]"));
  // The unsettled round outweighs the client's wish: even a request to enable the engine sends it
  // false.
  _game.Player->SetInteractable(true);
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("setEnabled [false]"));
}

// The response to the first attempt is lost. Only the balance tells whether the backend has counted the round.
TEST_F(RoundTest, AsksForTheBalanceIfItsRepetitionIsRefused) {
  const std::string route = "POST /api/providers/tolvar/process_spin";
  const std::vector<std::string> counted{"PlayStarted", "SpinStarted 100", "SpinEnded 50", "PlayEnded"};
  const std::vector<std::string> refused{"PlayStarted", "SpinStarted 100", "Error 5018", "Error 5019"};
  OpenGame();
  _game.Backend().Answer("POST /api/game_updates", GameStage::NewBalance(950));
  // The order of the two cases matters. In the first, 1000 - 100 + 50 = 950 matches the balance
  // that game_updates reports, so the round was counted. The second starts from 950 and would have
  // to give 900, but the report still says 950, so the round is refused.
  for (const auto& events : {counted, refused}) {
    _game.Backend().AnswerOnce(route, {.Fault = Mishap::Drop});
    _game.Backend().AnswerOnce(route, GameStage::Refusal(17));
    _game.StartRound();
    _game.EndRound();
    _game.PresentRound();
    _game.Wait(5);
    EXPECT_EQ(_game.TakeEvents(), events);
  }
}

TEST_F(RoundTest, GoesOnAfterAFailedReport) {
  OpenGame();
  _game.Backend().AnswerOnce("POST /api/providers/tolvar/feature_win", GameStage::Refusal(17));
  _game.Backend().Answer("POST /api/jackpots/collect", GameStage::Refusal(17));
  _game.StartRound();
  _game.Send("featureTotalWinChanged", kFeature);
  _game.Send("triggerJackpotWin", R"({"token":4})");  // the game has no jackpots
  _game.Send("collectJackpotWin", R"({"winID":12})");
  _game.EndRound();
  _game.PresentRound();
  // These are the bet, the feature win and the settlement. The jackpot trigger sends nothing, as
  // it fails without a jackpot, and the collection goes to a route that TakeRequests does not
  // list.
  EXPECT_THAT(_game.TakeRequests(), SizeIs(3));
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("PlayStarted", "SpinStarted 100", "Error 5020", "Error 5013",
                                              "Error 5014", "SpinEnded 50", "PlayEnded"));
}

TEST_F(RoundTest, ContinuesARecoveredRound) {
  OpenGame();
  _game.Send("recoveryStatus", R"({"status":"RecoveryPoint"})");
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("recoverySaved"));
  _game.Send("recoveryStatus", R"({"status":1})");
  _game.Send("recoveryStatus", R"({"status":2})");
  _game.EndRound();
  _game.PresentRound();
  // No roundStarted comes, so the client places no bet: the settlement goes out alone and the
  // round starts with a bet of 0.
  EXPECT_THAT(_game.TakeRequests(), ElementsAre(StartsWith("settle_bet")));
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("PlayStarted", "SpinStarted 0", "SpinEnded 50", "PlayEnded"));
}

TEST_F(RoundTest, UsesAFreeSpin) {
  _game.InitData["allocated_items"] =
      Json::Parse(R"([{"item_type":"free_spins","internal_name":"gift","game_id":-1,"max_bet_index":2}])");
  OpenGame();
  auto& freeSpins = _game.Get<slots::IFreeSpinProvider>();
  _game.Bets->ReportCurrentTotalBet(500);
  _game.Balance = 0;
  // The feature win serves to bring the new balance of 0 to the client with its answer; the engine
  // is then told 0 + 500 = 500.
  _game.Send("featureTotalWinChanged", kFeature);
  _game.TakeRequests();
  EXPECT_EQ(_game.TakeCalls().back(), "setBalance [500]") << "the free spin pays for the bet";

  _game.StartRound();
  _game.EndRound();
  EXPECT_EQ(_game.TakeEvents().back(), "SpinStarted 0");
  EXPECT_TRUE(freeSpins.IsEligibleForFreeSpin());
  Spawn(_game.Player->Destroy());
  EXPECT_THAT(_game.TakeRequests(), ElementsAre(testing::HasSubstr(R"("use_free_spin_items":true)")));
  EXPECT_FALSE(freeSpins.IsEligibleForFreeSpin()) << "used, although the game is closed";
}

// Another account is loaded, with the same token, while the backend still works on the first request of a free round.
TEST_F(RoundTest, TakesNothingFromTheNextAccount) {
  // Replaces the account and its single free spin in the init data, then restarts the client so
  // that it loads them.
  const auto load = [this](const char* account, const char* freeSpin) {
    _game.InitData["user"] = JsonObject{{"game_account_id", account}, {"profile_language", "en"}, {"balance", 1000}};
    _game.InitData["allocated_items"] =
        JsonArray{JsonObject{{"item_type", "free_spins"}, {"internal_name", freeSpin}, {"game_id", -1}}};
    _game.Restart();
    _game.WaitForLobby();
  };
  OpenGame();
  load("1", "gift of the first");
  _game.ReopenGame();
  ScriptedAnswer slow = GameStage::NewBalance(950);
  // With 8 seconds the answer is still due when the second account is loaded, and the Wait(12)
  // below outlasts it.
  slow.Seconds = 8;
  _game.Backend().AnswerOnce("POST /api/providers/tolvar/place_bet", slow);
  _game.StartRound();
  _game.Send("featureTotalWinChanged", kFeature);
  _game.EndRound();
  EXPECT_EQ(_game.TakeEvents().back(), "SpinStarted 0");

  load("2", "gift of the second");
  _game.Wait(12);
  // The feature win and the settlement were still waiting behind the bet. They are dropped with
  // the first account rather than sent for the second.
  EXPECT_THAT(_game.TakeRequests(), ElementsAre(StartsWith("place_bet")));
  EXPECT_TRUE(_game.Get<slots::IFreeSpinModel>().CurrentFreeSpin());
  EXPECT_EQ(_game.Get<slots::IGameBalanceProvider>().Balance().Value(), 1000);
}

// The game has one jackpot for the bets below 500, and another for those from 500. The shown values climb to them.
class JackpotRoundTest : public RoundTest {
 protected:
  // The answers must stand before the game opens, and the id given to the storage has to match the
  // template's game_id, 42.
  JackpotRoundTest() {
    _game.Backend().Answer("GET /api/jackpots", {.Body = R"({
        "settings": {"update_interval": 3600, "initial_amount_percents": 50},
        "websockets": {"channels": {"user": "player", "client": "all"}},
        "templates": [{"id": 2, "games": [{"game_id": 42}], "brackets": [
            {"position": 0, "wager_from": 0, "wager_to": 499, "jackpot_tiers": [{}]},
            {"position": 1, "wager_from": 500, "wager_to": 1000, "jackpot_tiers": [{}]}]}]})"});
    _game.Backend().Answer("GET /api/jackpots/updates", {.Body = '{' + Values(2000, 8000) + '}'});
    OpenGame();
    _game.Get<slots::IInGameJackpotsStorage>().SetGameId(42);
  }

  // Gives a bare JSON member without outer braces, so that it can stand alone in an object or
  // follow a jackpot_win. The low value belongs to position 0 and the high one to position 1.
  static std::string Values(int low, int high) {
    return R"("jackpot_values":[{"template_id":2,"brackets":[{"position":0,"instances":[{"value":)" +
           std::to_string(low) + R"(}]},{"position":1,"instances":[{"value":)" + std::to_string(high) + "}]}]}]";
  }
  // The shown value changes with time, so the expected call is built from the storage's present
  // value and must be compared within the same frame. The bet has to lie in a configured bracket,
  // 0 to 1000.
  std::string ShownJackpot(std::int64_t totalBet) {
    const auto tiers = _game.Get<slots::IInGameJackpotsStorageReader>().TryGetTiers(totalBet);
    return Format("updateJackpotLevels [{0}]", tiers->TickerValues.at(0));
  }
};

TEST_F(JackpotRoundTest, AddsAJackpotToTheWin) {
  const auto answer = [this](std::int64_t value) {
    _game.Backend().Answer("POST /api/providers/tolvar/trigger_jackpot_win",
                           {.Body = R"({"jackpot_win":{"win_id":12,"win_info":{"tier_position":0,"total_value":)" +
                                    std::to_string(value) + "}}," + Values(1500, 8000) + '}'});
  };
  answer(5000);
  _game.Backend().Answer("POST /api/jackpots/collect", {.Body = "{}"});
  _game.StartRound();
  // The engine counts the tiers from 1 and the backend from 0: tier 3 goes out as 2, and the
  // answer's tier 0 comes back to the engine as 1 in [12,1,5000].
  _game.Send("triggerJackpotWin", R"({"tier_position":3,"token":4})");
  EXPECT_THAT(_game.TakeRequests(),
              ElementsAre(StartsWith("place_bet"), R"(trigger_jackpot_win {"user_id":"1001","game_id":42,)"
                                                   R"("tolvar_params":{"tier_position":2,"token":4}})"));
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("setBalance [950]", "updateJackpotLevels [1500]",
                                             "jackpotWinAvailable [12,1,5000]", "updateJackpotLevels [1500]"));

  _game.Send("collectJackpotWin", R"({"winID":12})");
  _game.EndRound();
  _game.PresentRound();
  _game.TakeRequests();
  EXPECT_EQ(_game.Backend().Sent("POST /api/jackpots/collect").at(0).Parameter("uncollected_win_id"), "12");
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("PlayStarted", "SpinStarted 100", "SpinEnded 5050", "PlayEnded"));

  // The sum of absurd wins wraps around, as the wallets do.
  answer(std::numeric_limits<std::int64_t>::max());
  _game.StartRound();
  _game.Send("triggerJackpotWin", R"({"tier_position":3,"token":4})");
  // The largest int64 plus 2 wraps to the smallest plus 1, which is -9223372036854775807.
  _game.EndRound(2);
  _game.PresentRound();
  _game.TakeRequests();
  EXPECT_THAT(_game.TakeEvents(), Contains("SpinEnded -9223372036854775807"));
}

// The engine collects a jackpot when it has shown it. It does not if the player leaves earlier.
TEST_F(JackpotRoundTest, CollectsTheJackpotOfAGameThatIsClosed) {
  const char* collectRoute = "POST /api/jackpots/collect";
  const auto close = [this] { Spawn(_game.Get<slots::IUnifiedPlayer>().Destroy()); };
  // The cases differ in how far the jackpot has got when the player leaves. TakeRequests lets the
  // trigger's answer arrive, so the case without it closes the game before the win is known.
  const std::pair<const char*, std::function<void()>> cases[] = {
      {"before the response", close},
      {"before the engine has shown it",
       [&] {
         _game.TakeRequests();
         close();
       }},
      {"after the engine has failed to collect it",
       [&] {
         _game.TakeRequests();
         _game.Backend().AnswerOnce(collectRoute, {.Status = 400});
         _game.Send("collectJackpotWin", R"({"winID":12})");
         _game.Wait(1);
         close();
       }},
      {"while it is being collected",
       [&] {
         _game.TakeRequests();
         _game.Send("collectJackpotWin", R"({"winID":12})");
         close();
       }},
      {"by a restart",
       [&] {
         _game.TakeRequests();
         _game.Restart();
         _game.WaitForLobby();
       }},
  };
  _game.Backend().Answer(
      "POST /api/providers/tolvar/trigger_jackpot_win",
      {.Body = R"({"jackpot_win":{"win_id":12,"win_info":{"total_value":5000}},)" + Values(1500, 8000) + '}'});
  int balance = 1000;
  for (const auto& [moment, leave] : cases) {
    SCOPED_TRACE(moment);
    // The balance goes from 1000 to 6000, 11000 and so on up to 26000, so a case cannot pass with
    // the balance left by the one before.
    balance += 5000;
    _game.Backend().Answer(collectRoute, GameStage::NewBalance(balance));
    const std::size_t attempts = _game.Backend().Sent(collectRoute).size();
    _game.StartRound();
    _game.Send("triggerJackpotWin", R"({"tier_position":1,"token":4})");
    leave();
    _game.Wait(1);
    // Compares addresses, not text, which works as moment refers to the array's own pointer. The
    // index must follow the case if the list is reordered.
    const bool hasFailed = moment == cases[2].first;
    EXPECT_EQ(_game.Backend().Sent(collectRoute).size(), attempts + (hasFailed ? 2 : 1));
    EXPECT_EQ(_game.Get<wallet::ICoinWalletModel>().DisplayBalance().Value(), balance);
    _game.ReopenGame();
  }
}

TEST_F(JackpotRoundTest, CollectsTheJackpotOfAClosedGameOnceTheBackendAnswersAgain) {
  const char* collectRoute = "POST /api/jackpots/collect";
  _game.Backend().Answer(
      "POST /api/providers/tolvar/trigger_jackpot_win",
      {.Body = R"({"jackpot_win":{"win_id":12,"win_info":{"total_value":5000}},)" + Values(1500, 8000) + '}'});
  // The collection fails for the whole first minute, across a restart, so the win must outlive
  // both the game and the client's run.
  _game.Backend().Answer(collectRoute, {.Status = 503, .Seconds = 1});
  _game.StartRound();
  _game.Send("triggerJackpotWin", R"({"tier_position":1,"token":4})");
  _game.TakeRequests();
  Spawn(_game.Get<slots::IUnifiedPlayer>().Destroy());
  _game.Step(8);
  _game.Restart();  // while the request is on its way
  _game.WaitForLobby();
  _game.Wait(60);
  _game.Backend().Answer(collectRoute, GameStage::NewBalance(6000));
  _game.Wait(60);
  EXPECT_EQ(_game.Get<wallet::ICoinWalletModel>().DisplayBalance().Value(), 6000);
}

TEST_F(JackpotRoundTest, ShowsTheJackpotsOfTheBet) {
  _game.Send("loaded", R"({"success":false})");
  EXPECT_THAT(_game.TakeCalls(), IsEmpty());
  _game.Send("loaded", R"({"success":true})");
  EXPECT_THAT(_game.TakeCalls(), ElementsAre(ShownJackpot(100), "setBalance [1000]"));
  _game.Step(2);
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("updateJackpotLevels [2000]"));

  // 200 lies in the same bracket as 100, 0 to 499, so the value stays at 2000, while 500 below
  // opens the next one and climbs anew to 8000.
  _game.Send("stakeChanged", R"({"value":200})");
  EXPECT_EQ(_game.Bets->TotalBet(), 200);
  _game.Step(2);
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("updateJackpotLevels [2000]")) << "the same jackpot";
  _game.Send("stakeChanged", R"({"value":500})");
  EXPECT_THAT(_game.TakeCalls(), ElementsAre(ShownJackpot(500)));
  _game.Step(2);
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("updateJackpotLevels [8000]"));
}

}  // namespace
}  // namespace qs::native_slots
