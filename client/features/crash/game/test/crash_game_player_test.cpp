/*
 * Checks the crash game's player between its screen and the backend: bets, settlements, the queue
 * of rounds, leaving, restarting and the help. Tests raise the events of a recording screen, then
 * compare the requests sent, the calls that came back to the screen and the player's events. The
 * fixture opens the game, and the Take functions hand over what has gathered since they were last
 * called. Their order in a test therefore matters.
 */
#include "client/features/crash/game/crash_game_tutorial_manager.h"
#include "client/features/crash/game/test/crash_game_stage.h"
#include "client/features/wallet/wallet_model.h"
#include "engine/testing/net/scripted_push_server.h"

namespace qs::crash {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

// Both refusals have status 400, so the headers must tell them apart: this one ends the play with
// an insufficient balance, the other raises an error with its message.
const ScriptedAnswer kTooFewCoins{.Status = 400, .Headers = {{"OV_ERROR_CODE", "4005"}, {"OV_ERROR_MESSAGE", "poor"}}};
const ScriptedAnswer kRefused{.Status = 400, .Headers = {{"OV_ERROR_CODE", "1"}, {"OV_ERROR_MESSAGE", "refused"}}};

constexpr const char* kPlaceBet = "POST /api/providers/crash_game/place_bet";
constexpr const char* kSettleBet = "POST /api/providers/crash_game/settle_bet";

constexpr CrashGameMultiplierPayload kCashedOutAt2{
    .CurrentMultiplier = 2, .TargetMultiplier = 3.5f, .GrandMultiplier = 100};
// Sets no current multiplier, which the settlement then reports as 0.
constexpr CrashGameMultiplierPayload kLost{.TargetMultiplier = 3.5f, .GrandMultiplier = 100};

class CrashGamePlayerTest : public testing::Test, protected CrashGameStage {
 protected:
  CrashGamePlayerTest() {
    OpenGame();
    // Discards what opening the game did to the screen.
    Screen().Take();
  }

  std::size_t CountProgressRequests() { return Backend().Sent("GET /api/providers/crash_game/progress").size(); }
  // Counts by moving through the queue, and so leaves it empty.
  int QueuedRounds() {
    int count = 0;
    for (auto& game = *Screen().Game; game.CurrentRound(); game.QueueNextRound()) ++count;
    return count;
  }
  // The other players of this many rounds.
  void PushRounds(int count) {
    JsonArray rounds;
    // The ids start at 1 in each push, so two pushes carry the same ids; their rounds are queued
    // all the same.
    for (int id = 1; id <= count; ++id) {
      rounds.push_back(JsonObject{{"id", id}, {"players", Json::Parse(R"([{"name": "Ada", "wager": 5}])")}});
    }
    const Json event = JsonObject{{"event", "crash_game_progress"}, {"rounds", rounds}};
    PushServer().Push(R"({"event": "#publish", "data": {"channel": "player", "data": )" + event.ToString() + "}}");
    Step(3);
  }
};

TEST_F(CrashGamePlayerTest, PlacesABetAndTellsHowItEnded) {
  // The cases share one game, so each must leave the player able to bet again.
  const struct {
    const char* Case;
    ScriptedAnswer Answer;
    Strings OnScreen, Events;
  } cases[] = {
      {"accepted", {.Body = R"({"user": {"balance": 900}})"}, {"Balance 900", "BetAccepted 0"}, {}},
      {"too few coins after all", kTooFewCoins, {"BetRefused 0"}, {"PlayEnded", "SpinEnded 0", "BalanceInsufficient"}},
      {"refused", kRefused, {"BetRefused 0"}, {"Error refused"}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Case);
    Backend().AnswerOnce(kPlaceBet, each.Answer);
    Screen().BetPlaced({.Wager = 100, .Timestamp = 7});
    // Read before the request is answered: the play starts at once and does not wait for the
    // backend.
    EXPECT_THAT(TakeEvents(), ElementsAre("PlayStarted", "SpinStarted 100"));
    EXPECT_TRUE(Get<slots::IUnifiedPlayer>().IsPlaying());
    // Compares the bet's own fields; the signature and the session are not covered here. What the
    // answer causes is read after this, with the new balance shown before the bet is accepted.
    EXPECT_THAT(TakeRequests(),
                ElementsAre(Json::Parse(R"({"place_bet": {"wager": 100, "use_free_spin_items": false, "token": 7}})")));
    EXPECT_EQ(Screen().Take(), each.OnScreen);
    EXPECT_EQ(TakeEvents(), each.Events);
  }
}

TEST_F(CrashGamePlayerTest, RefusesABetThatThePlayerCannotPay) {
  // The player has 1000 coins, so 1001 is the smallest bet to be refused, both for this round and
  // for the next. No request goes out.
  Screen().BetPlaced({.Wager = 1001});
  Screen().BetForNextRoundPressed(1001, false);
  EXPECT_THAT(Screen().Take(), ElementsAre("BetRefused 0", "NextBetRefused 0"));
  EXPECT_THAT(TakeEvents(), ElementsAre("BalanceInsufficient", "BalanceInsufficient"));
  EXPECT_THAT(TakeRequests(), IsEmpty());

  // The same wager passes as a free game: the spin starts with 0, and the acceptance carries 1
  // instead of 0.
  Screen().BetPlaced({.Wager = 1001, .IsFreeGame = true});
  EXPECT_THAT(TakeEvents(), ElementsAre("PlayStarted", "SpinStarted 0"));
  EXPECT_THAT(TakeRequests(), SizeIs(1));
  EXPECT_THAT(Screen().Take(), Contains("BetAccepted 1"));
}

TEST_F(CrashGamePlayerTest, SettlesEachRoundOnce) {
  const Json win = Json::Parse(R"({"settle_bet": {"wager": 100, "win": 200, "token": 7, "use_free_spin_items": false,
      "multipliers": {"user": 2.0, "game": 3.5, "max": 100.0}}})");
  const Json loss = Json::Parse(R"({"settle_bet": {"wager": 100, "win": 0, "token": 7, "use_free_spin_items": false,
      "multipliers": {"user": 0.0, "game": 3.5, "max": 100.0}}})");
  // Without a bet there is no settlement to tell the backend how the round ended, so the
  // multiplier it reached, 3.5, is recorded instead.
  const Json record = Json::Parse(R"({"crash_history": {"user_multipliers": [3.5]}})");
  // A wager of 100 cashed out at 2 wins 200, although the round goes on to 3.5.
  const CashOutPayload cashOut{.Multiplier = kCashedOutAt2, .WinAmount = 200, .Wager = 100, .Timestamp = 7};
  const CashOutPayload nothing{.Multiplier = kLost};
  // A round leads to one settlement, one record or, once it has been cashed out, no request. A win
  // ends the play.
  const struct {
    const char* Case;
    std::function<void(ICrashGameView&)> Raise;
    std::vector<Json> Requests;
    Strings OnScreen, Events;
  } cases[] = {
      {"cashed out", [&](auto& screen) { screen.CashOutPressed(cashOut); }, {win}, {"CashedOut"}, {"PlayEnded"}},
      {"grand multiplier",
       [&](auto& screen) { screen.GrandMultiplierReached({cashOut, false}); },
       {win},
       {"CashedOut"},
       {"PlayEnded"}},
      {"grand multiplier after cashing out",
       [&](auto& screen) { screen.GrandMultiplierReached({cashOut, true}); },
       {},
       {},
       {}},
      {"grand multiplier without a bet",
       [&](auto& screen) { screen.GrandMultiplierReached({nothing, false}); },
       {record},
       {},
       {}},
      {"lost",
       [&](auto& screen) { screen.PlayerCrashed({.Multiplier = kLost, .Wager = 100, .Timestamp = 7}); },
       {loss},
       {"CrashReported"},
       {}},
      {"crashed after cashing out",
       [&](auto& screen) {
         // The wager is still set, so the flag alone prevents a second settlement that would
         // report a loss.
         screen.PlayerCrashed({.Multiplier = kLost, .Wager = 100, .PlayerCashedOutBeforeCrash = true});
       },
       {},
       {"CrashReported"},
       {}},
      {"only watched", [&](auto& screen) { screen.PlayerCrashed({.Multiplier = kLost}); }, {record}, {}, {}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Case);
    // Settling moves on to the next round, so each case first gets two. Null will do, as the
    // players in them are not looked at.
    Screen().Game->SetRoundsData({nullptr, nullptr});
    each.Raise(Screen());
    EXPECT_EQ(TakeRequests(), each.Requests);
    EXPECT_EQ(Screen().Take(), each.OnScreen);
    EXPECT_EQ(TakeEvents(), each.Events);
  }
}

// A refused settlement raises the same error either way, but the screen is told through a
// different call for a cash-out than for a loss.
TEST_F(CrashGamePlayerTest, TellsOfASettlementThatFails) {
  for (const bool isLost : {false, true}) {
    SCOPED_TRACE(isLost);
    Backend().AnswerOnce(kSettleBet, kRefused);
    if (isLost) {
      Screen().PlayerCrashed({.Wager = 100});
    } else {
      Screen().CashOutPressed({.Wager = 100});
    }
    TakeRequests();
    EXPECT_THAT(Screen().Take(), ElementsAre(isLost ? "CrashReportFailed" : "CashOutFailed"));
    EXPECT_THAT(TakeEvents(), ElementsAre("Error refused"));
  }
}

TEST_F(CrashGamePlayerTest, GoesOnPlayingIfTheNextBetWaits) {
  // Starts the play already, as the bet counts from the moment it is waiting.
  Screen().BetForNextRoundPressed(100, false);
  // The waiting bet keeps the play going: the spin ends with 50, but no PlayEnded comes.
  Screen().RoundEnded({.Win = 50, .HasBetForNextRound = true});
  EXPECT_THAT(TakeEvents(), ElementsAre("PlayStarted", "SpinEnded 50"));
  // Starts a spin within the same play, so there is no second PlayStarted.
  Screen().BetPlacedForNextRound({.Wager = 100});
  // With no bet waiting, the play ends, and it is told before the end of the spin.
  Screen().RoundEnded({.Win = 0});
  EXPECT_THAT(TakeEvents(), ElementsAre("SpinStarted 100", "PlayEnded", "SpinEnded 0"));
  EXPECT_FALSE(Get<slots::IUnifiedPlayer>().IsPlaying());
  TakeRequests();
  EXPECT_THAT(Screen().Take(), Contains("NextBetAccepted 0"));
}

TEST_F(CrashGamePlayerTest, QueuesTheRoundsOfEachPush) {
  Screen().RequestRounds();
  Step(8);
  EXPECT_EQ(CountProgressRequests(), 1u);
  PushRounds(2);
  // An empty push is not passed on to the screen, hence two calls for three pushes.
  PushRounds(0);
  PushRounds(2);
  EXPECT_THAT(Screen().Take(), ElementsAre("Rounds", "Rounds"));
  Screen().CashOutPressed({.Wager = 1});  // three rounds are left
  TakeRequests();
  // Two pushes of 2 less the round just settled leave 3, which is still enough: no further request
  // for rounds.
  EXPECT_EQ(CountProgressRequests(), 1u);
  EXPECT_EQ(QueuedRounds(), 3);
}

TEST_F(CrashGamePlayerTest, InventsOtherPlayersOnlyIfTheBackendAllowsIt) {
  // The flag is not set yet, so missing rounds are an error.
  Screen().RoundsDataUnavailable();
  EXPECT_THAT(TakeEvents(), ElementsAre("Error Could not start round, round data was not available"));
  Settings["feature_flags"] = Json::Parse(R"([{"name": "feature_crash_game_players_failsafe", "value": "enabled"}])");
  // The changed settings take effect with a restart, after which the game must be loaded again.
  Restart();
  WaitForLobby();
  ASSERT_FALSE(FailureOf(Load()));
  Screen().RoundsDataUnavailable();
  EXPECT_THAT(TakeEvents(), IsEmpty());
  // Five rounds have been made up, with no push from the backend.
  EXPECT_EQ(QueuedRounds(), 5);
}

TEST_F(CrashGamePlayerTest, SettlesACashOutAfterLeavingButTellsNobody) {
  // Takes longer than leaving the game does, so the answer finds the screen gone.
  Backend().AnswerOnce(kSettleBet, {.Body = R"({"user": {"balance": 1200}})", .Seconds = 2});
  auto& screen = Screen();
  screen.CashOutPressed({.WinAmount = 200, .Wager = 100});
  const Task<> destroyed = Get<slots::IUnifiedPlayer>().Destroy();
  screen.PlayerCrashed({.Wager = 100, .PlayerCashedOutBeforeCrash = true});  // it lives on until the frame ends
  Wait(3);
  EXPECT_TRUE(destroyed.IsDone());
  EXPECT_THAT(Engine().GetScene().FindAll<RecordingCrashScreen>(), IsEmpty());
  // The balance from the late answer still reaches the wallet, while the player raises no events
  // any more.
  EXPECT_EQ(Get<wallet::ICoinWalletModel>().DisplayBalance().Value(), 1200);
  EXPECT_THAT(TakeEvents(), IsEmpty());
}

TEST_F(CrashGamePlayerTest, GivesBackABetThatIsAcceptedAfterLeaving) {
  // The bet is accepted 2 seconds after it was placed, when the player has already left and cannot
  // play the round.
  Backend().AnswerOnce(kPlaceBet, {.Body = R"({"user": {"balance": 900}})", .Seconds = 2});
  Backend().AnswerOnce(kSettleBet, {.Body = R"({"user": {"balance": 1000}})"});
  Screen().BetPlaced({.Wager = 100, .Timestamp = 7});
  Get<slots::IUnifiedPlayer>().Destroy().Ignore();
  Wait(3);
  // After the bet itself comes a settlement at multiplier 1, so a wager of 100 wins 100. It
  // carries the bet's token, 7, and brings the balance from 900 back to 1000.
  EXPECT_THAT(TakeRequests(), ElementsAre(testing::_, Json::Parse(R"({"settle_bet": {"wager": 100, "win": 100,
      "token": 7, "use_free_spin_items": false, "multipliers": {"user": 1.0, "game": 1.01, "max": 100.0}}})")));
  EXPECT_EQ(Get<wallet::ICoinWalletModel>().DisplayBalance().Value(), 1000);
}

TEST_F(CrashGamePlayerTest, SettlesACashOutThatARestartHasInterrupted) {
  // Refuses every attempt until the answer is replaced below, so the settlement is still open at
  // the restart.
  Backend().Answer(kSettleBet, {.Status = 503, .Seconds = 1});
  Screen().CashOutPressed({.WinAmount = 200, .Wager = 100});
  Step(8);
  Restart();
  WaitForLobby();
  Wait(60);  // until all attempts of the interrupted request have failed
  Backend().Answer(kSettleBet, {.Body = R"({"user": {"balance": 1200}})"});
  // The screen raises nothing more, so the 1200 can come only from the settlement being sent again
  // after the restart.
  Wait(90);
  EXPECT_EQ(Get<wallet::ICoinWalletModel>().DisplayBalance().Value(), 1200);
}

TEST_F(CrashGamePlayerTest, PausesForTutorialsAndHasOneHelpAtATime) {
  auto& tutorials = Get<CrashGameTutorialManager>();
  tutorials.ShowTutorial();
  tutorials.CloseTutorial();
  EXPECT_THAT(Screen().Take(), ElementsAre("Pause", "UnPause"));
  const auto openHelps = [&] {
    // A closed help stays in the scene until the frame ends, so a step comes before each search.
    Step();
    return Engine().GetScene().FindAll<RecordingCrashHelp>();
  };
  Screen().InfoButtonPressed();
  // A second press while the help is open must not add another.
  Screen().InfoButtonPressed();
  ASSERT_THAT(openHelps(), SizeIs(1));
  openHelps()[0]->TutorialViewed();
  openHelps()[0]->OnInfoViewClosed();
  EXPECT_THAT(openHelps(), IsEmpty());
  Wait(1);
  EXPECT_THAT(Logged("guided_tutorial_viewed"), ElementsAre(HasSubstr("Moonrusk-42")));
}

}  // namespace
}  // namespace qs::crash
