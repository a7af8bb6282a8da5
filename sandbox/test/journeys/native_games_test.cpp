/*
 * Plays the sandbox's native slot games by touches on the engine's picture and compares what the
 * client shows with what the sandbox backend has recorded. The fixture starts the client to the
 * lobby, so a test opens a game, spins and waits for the end of play before it reads balances or
 * rounds. NativeRounds holds the backend's record, while the labels under TolvarNativeView show
 * the engine's side. Several tests delay, lose or refuse answers on purpose, to show that a round
 * is neither paid twice nor forgotten.
 */
#include <random>

#include "base/format.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/slots/services/free_spin_model.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/view_definitions.h"
#include "engine/files/folders.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/downloads.h"
#include "sandbox/backend/games.h"
#include "sandbox/backend/native_rounds.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// Games that run in the sandbox's native slot engine, a library with a thread of its own.
class NativeGamesJourney : public Journey {
 protected:
  // Ids count from 1, so game 6 stands at index 5 of AllGames().
  static constexpr int kGame = 6;
  static constexpr int kPortraitGame = 8;
  static constexpr int kUnopenedGame = 22;
  static constexpr int kJackpot = 1, kBonus = 2, kFatalError = 3;  // what the engine can be told to trigger

  // A test begins in the lobby of a running client, so a change that it makes directly on the
  // backend need not be on the screen yet.
  NativeGamesJourney() { StartToLobby(); }

  slots::IUnifiedPlayer& Game() { return _stage.Get<slots::IUnifiedPlayer>(); }
  // Asks the backend's account and not a label, so that the two can be compared.
  std::int64_t Coins() { return GetPlayer().Balance("coins"); }
  // Returns a copy, so a result that is kept does not grow with later rounds; call it again inside
  // a wait.
  std::vector<NativeRounds::Round> Rounds() { return GetFeature<NativeRounds>().Rounds(); }

  std::string Shown(const std::string& part) { return _stage.TextOf("TolvarNativeView/" + part); }
  // The engine decides what a touch on its picture means.
  void TapGame(const std::string& part) { Tap("TolvarNativeView/" + part); }
  void WaitForGame() {
    _stage.WaitForView(*ViewDefinitions::Game);
    _stage.Wait(1);
  }
  void OpenGame(int gameId = kGame) {
    OpenGameByTaps(gameId);
    WaitForGame();
    EXPECT_EQ(Shown("Title"), AllGames().at(gameId - 1).Name);
  }
  // Call it after play has begun, or the condition holds at the first check. The extra wait gives
  // the labels and the backend time to settle before a caller compares them.
  void WaitForEndOfPlay() {
    _stage.WaitUntil([&] { return !Game().IsPlaying(); });
    _stage.Wait(2);
  }
  // Waits for the start too, so that WaitForEndOfPlay() cannot take the moment before the spin for
  // its end. A spin that the engine refuses needs a plain TapGame("Spin"), because this wait would
  // not be met.
  void Spin() {
    TapGame("Spin");
    _stage.WaitUntil([&] { return Game().IsPlaying(); });
  }
  // Takes the place of Journey's method of the same name, because here two labels have to agree
  // with the backend: the engine's own and the one in the client's bar. A balance of 2490000 is
  // expected as "2,490,000" in both.
  void ExpectBackendsBalance() {
    const std::string coins = Format("{0:N0}", Coins());
    EXPECT_EQ(Shown("Balance"), "Balance\n" + coins);
    EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), coins);
  }
};

TEST_F(NativeGamesJourney, LetsThePlayerThinkBetterOfASpin) {
  OpenGame();
  // The finger goes down on the button but leaves it before it is lifted, which must not count as
  // a tap. The real spin afterwards proves that the button still works.
  _stage.Drag("TolvarNativeView/Spin", {0, 200});
  _stage.Wait(0.5f);
  EXPECT_FALSE(Game().IsPlaying());
  Spin();
}

TEST_F(NativeGamesJourney, PlaysAGameInEachOrientation) {
  for (const int gameId : {kGame, kPortraitGame}) {
    SCOPED_TRACE(gameId);
    OpenGame(gameId);
    ExpectBackendsBalance();
    Spin();
    WaitForEndOfPlay();
    // The first round of a freshly opened game wins 30,000 for a bet of 10,000, and the second
    // wins nothing. Other tests here build on these numbers.
    EXPECT_EQ(Rounds().back().Win, 30'000);
    EXPECT_EQ(Shown("Message"), "You win 30,000");
    ExpectBackendsBalance();

    TapGame("BetUp");
    _stage.Step(2);
    EXPECT_EQ(Shown("Bet"), "Bet\n25,000");
    Spin();
    WaitForEndOfPlay();
    EXPECT_EQ(Rounds().back().Wager, 25'000);
    EXPECT_EQ(Shown("Win"), "Win\n0");
    ExpectBackendsBalance();
    TapGame("Home");
    ReachLobby();
  }
  // Each game changes the balance by -10,000 + 30,000 - 25,000 = -5,000, so two games leave
  // 2,490,000 of 2,500,000.
  EXPECT_EQ(Coins(), 2'490'000);
  EXPECT_EQ(CountRequests("POST /providers/tolvar/process_spin"), 4u);
  // Two separate archives for each of the two games would make four requests.
  EXPECT_EQ(GetFeature<Downloads>().Requests("native_games/"), 3) << "the games share an archive";
}

TEST_F(NativeGamesJourney, ShowsNoLostBetAgainUntilItIsSettled) {
  OpenGame();
  Spin();
  WaitForEndOfPlay();
  DelayAnswers("/providers/tolvar/process_spin", 2);
  // The balance less the bet of 10,000, worked out before the spin because the backend's own
  // number changes during it.
  const std::string left = "Balance\n" + Format("{0:N0}", Coins() - 10'000);
  Spin();
  // Ends early if the label shows anything but the lowered balance, and then the game is still
  // playing and the next check fails. So the bet may not reappear while the delayed answer is
  // awaited.
  _stage.WaitUntil([&] { return !Game().IsPlaying() || Shown("Balance") != left; });
  EXPECT_FALSE(Game().IsPlaying()) << Shown("Balance");
}

TEST_F(NativeGamesJourney, PlaysByItselfUntilTheCoinsRunOut) {
  OpenGame();
  TapGame("Auto");
  // Taps the other buttons at every check of the wait, so that they are tried in all phases of
  // automatic play. The bet that is still 10,000 afterwards shows that they had no effect.
  const auto tapAndCount = [&] {
    for (const char* each : {"BetUp", "Rules"}) TapGame(each);
    return Rounds().size();
  };
  _stage.WaitUntil([&] { return tapAndCount() == 3; }, 30);
  EXPECT_EQ(Shown("Bet"), "Bet\n10,000") << "the other buttons rest until the player stops it";
  for (int tap = 0; tap < 2; ++tap) TapGame("Auto");  // a double tap also stops it
  WaitForEndOfPlay();
  EXPECT_EQ(Rounds().size(), 3u);
  ExpectBackendsBalance();

  int refusals = 0;
  // Counts from here on, across both the refusal by the backend and the later one by the engine.
  Game().BalanceInsufficient += [&] { ++refusals; };
  // The client still shows the old balance.
  ASSERT_TRUE(GetPlayer().Spend("coins", Coins() - 500));
  Spin();
  WaitForEndOfPlay();
  EXPECT_EQ(refusals, 2) << "for the bet and for its settlement";

  _stage.WaitForView(*ViewDefinitions::OutOfCoinsPopup);
  _stage.PressBack();
  _stage.Wait(5);
  // The popup is closed and the client has taken over the true balance of 500, which is less than
  // a bet.
  ExpectBackendsBalance();
  // The engine itself refuses the next spin.
  const std::size_t spins = CountRequests("POST /providers/tolvar/process_spin");
  // Not Spin(), which would wait for a play that never begins. The unchanged number of requests
  // shows that the backend was not asked.
  TapGame("Spin");
  _stage.Wait(2);
  EXPECT_EQ(refusals, 3);
  EXPECT_EQ(Shown("Message"), "Not enough coins");
  EXPECT_EQ(CountRequests("POST /providers/tolvar/process_spin"), spins);
  EXPECT_EQ(Rounds().size(), 3u);
}

TEST_F(NativeGamesJourney, StopsAlsoWhileABetIsBeingSettled) {
  OpenGame();
  DelayAnswers("/providers/tolvar/process_spin", 10);
  TapGame("Auto");
  _stage.WaitUntil([&] { return CountRequests("POST /providers/tolvar/process_spin") == 1; }, 30);
  // The request was sent less than 10 seconds ago, so its answer is still missing when the second
  // tap comes. The long wait after it would leave time for another round if automatic play went
  // on.
  _stage.Wait(7);
  TapGame("Auto");
  _stage.Wait(20);
  EXPECT_EQ(Rounds().size(), 1u);
  EXPECT_FALSE(Game().IsPlaying());
}

TEST_F(NativeGamesJourney, ShowsItsRulesAlsoAfterADoubleTap) {
  OpenGame();
  bool areShown = false;
  Game().GameRulesToggled += [&](bool isShown) { areShown = isShown; };
  // Two quick taps must count as one: if both counted, the rules would be closed again. The single
  // tap later does close them.
  for (int tap = 0; tap < 2; ++tap) TapGame("Rules");
  _stage.Wait(1);
  EXPECT_TRUE(areShown);
  TapGame("Rules");
  _stage.Wait(1);
  EXPECT_FALSE(areShown);
}

TEST_F(NativeGamesJourney, WinsAJackpot) {
  for (const int gameId : {kGame, 22}) {
    SCOPED_TRACE(gameId);
    OpenGame(gameId);
    // The second game's collection is answered with a loss, so the jackpot has to arrive by a
    // repeated request, and the balances must still agree.
    if (gameId != kGame) LoseAnswers("/jackpots/collect", 1);
    const std::int64_t before = Coins();
    Game().TriggerFeature(kJackpot);
    Spin();
    WaitForEndOfPlay();
    // An ordinary first round brings 30,000 - 10,000 = 20,000, so anything above that comes from
    // the jackpot.
    EXPECT_GT(Coins(), before + 20'000);
    ExpectBackendsBalance();
    TapGame("Home");
    ReachLobby();
  }
}

TEST_F(NativeGamesJourney, CountsAJackpotOnceWhoseGameIsLeft) {
  // Leaves the game at two points of the same win, told apart by how the engine's message begins.
  // The delayed answer keeps the first message up long enough to act on it.
  for (const char* moment : {"Jackpot!", "You win the jackpot"}) {
    SCOPED_TRACE(moment);
    OpenGame();
    const std::int64_t before = Coins();
    DelayAnswers("/providers/tolvar/trigger_jackpot_win", 1);
    Game().TriggerFeature(kJackpot);
    Spin();
    _stage.WaitUntil([&] { return Shown("Message").starts_with(moment); });
    TapGame("Home");
    ReachLobby();
    _stage.Wait(2);
    // The win has to be on the account although the game was left. Opening the game again then
    // plays the round to its end, and the balances show whether it was paid a second time.
    EXPECT_GT(Coins(), before);
    OpenGame();
    WaitForEndOfPlay();  // of the same round
    ExpectBackendsBalance();
    TapGame("Home");
    ReachLobby();
  }
}

TEST_F(NativeGamesJourney, StopsWhileTheApplicationIsPaused) {
  OpenGame();
  Spin();
  _stage.Engine().Pause(true);
  // Five hundred frames go by without an end of play, so the engine's own thread has to rest
  // during the pause as well.
  _stage.Step(500);
  EXPECT_TRUE(Game().IsPlaying());
  _stage.Engine().Pause(false);
  WaitForEndOfPlay();
  EXPECT_EQ(Rounds().size(), 1u);
}

TEST_F(NativeGamesJourney, FinishesAPaidRoundWhenTheGameIsOpenedAgain) {
  OpenGame();
  Spin();
  TapGame("Home");
  ReachLobby();
  // Leaving at once costs nothing, as no bet had reached the backend.
  EXPECT_THAT(Rounds(), IsEmpty()) << "the backend was not asked yet";

  // A bonus makes the client pay for the round before it ends.
  OpenGame();
  Game().TriggerFeature(kBonus);
  Spin();
  _stage.WaitUntil([&] { return Game().IsPlayingFeature(); });
  TapGame("Home");
  ReachLobby();
  ASSERT_EQ(Rounds().size(), 1u);
  EXPECT_FALSE(Rounds().back().IsSettled);
  // Not OpenGame(), because the notice about the interrupted round comes before the game can be
  // used.
  OpenGameByTaps(kGame);
  WaitForWords("You left this game during a round");
  WaitForGame();
  WaitForEndOfPlay();
  EXPECT_TRUE(Rounds().back().IsSettled);
  EXPECT_EQ(Rounds().back().Win, 40'000) << "30,000 on the reels, and the bonus";
  ExpectBackendsBalance();
  Spin();
  WaitForEndOfPlay();
  // Two rounds in all: finishing the old one added none, and the new spin added one.
  EXPECT_EQ(Rounds().size(), 2u);
}

TEST_F(NativeGamesJourney, PaysForARoundOnceIfItsAnswerIsLost) {
  OpenGame();
  // The backend serves the first request but its answer gets lost, so the client asks again. Two
  // requests and one round show that the repetition is recognized.
  LoseAnswers("/providers/tolvar/process_spin", 1);
  Spin();
  WaitForEndOfPlay();
  _stage.Wait(5);
  EXPECT_EQ(CountRequests("POST /providers/tolvar/process_spin"), 2u);
  EXPECT_EQ(Rounds().size(), 1u);
  ExpectBackendsBalance();
}

TEST_F(NativeGamesJourney, ShowsInTheLobbyWhatALateRoundPays) {
  OpenGame();
  // The first request is dropped after 12 seconds, which leaves time to reach the lobby before the
  // round is recorded.
  FailOnce("POST /providers/tolvar/process_spin", {.Fault = Mishap::Drop, .Seconds = 12});
  Spin();
  _stage.WaitUntil([&] { return CountRequests("POST /providers/tolvar/process_spin") == 1; });
  TapGame("Home");
  ReachLobby();
  EXPECT_THAT(Rounds(), IsEmpty());
  _stage.WaitUntil([&] { return Rounds().size() == 1; });
  _stage.Wait(2);
  // 2,500,000 - 10,000 + 30,000. The client has to show the win without the game being open.
  EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), "2,520,000");
}

TEST_F(NativeGamesJourney, ShowsWhatARoundHasUsedAlthoughItIsNeverAnswered) {
  auto& freeSpins = _stage.Get<slots::IFreeSpinModel>();
  AnnounceFile("pushes/free_spin_won.json");
  OpenGame();
  Game().SetBet(1000);
  _stage.Step(2);
  ASSERT_TRUE(freeSpins.CanApplyFreeSpin());
  LoseAnswers("/providers/tolvar/process_spin", 3);
  Spin();
  // The item is removed on the backend while the round has no answer, so the client can learn of
  // it only by loading its state anew. After the error it must hold no free spin and show the
  // backend's coins.
  GetFeature<AllocatedItems>().Remove("4");
  WaitForWords("The game has a problem", 300);
  Tap("Popup_Error/_button");
  ReachLobby();
  _stage.Wait(2);
  EXPECT_EQ(Rounds().size(), 1u);
  EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), Format("{0:N0}", Coins()));
  EXPECT_FALSE(freeSpins.CurrentFreeSpin());
}

TEST_F(NativeGamesJourney, OpensAGameWhoseRoundCannotBeRecovered) {
  OpenGame();
  Game().TriggerFeature(kBonus);
  Spin();
  _stage.WaitUntil([&] { return !Rounds().empty(); });
  TapGame("Home");
  ReachLobby();
  const std::string file =
      _stage.Platform().Folders->Persistent + "/recovery/" + AllGames().at(kGame - 1).InternalName() + "_6_.json";
  // Spoils the saved round between leaving the game and opening it again. The game must open all
  // the same, hand the unreadable text to the backend and delete the file, or the failure would
  // return at the next opening.
  _stage.Platform().Files->Write(file, "{broken");
  OpenGameByTaps(kGame);
  WaitForWords("could not be restored");
  EXPECT_THAT(GetFeature<NativeRounds>().RecoveryLogs(), ElementsAre("{broken"));
  EXPECT_FALSE(_stage.Platform().Files->IsFile(file));
}

TEST_F(NativeGamesJourney, OpensTheNextGameAfterAFailure) {
  // Each action runs after the game is open and before the spin, since it prepares what that spin
  // will meet.
  const std::pair<const char*, std::function<void()>> failures[] = {
      {"a settlement fails", [&] { FailOnce("POST /providers/tolvar/process_spin"); }},
      {"the engine fails", [&] { Game().TriggerFeature(kFatalError); }},
      {"a jackpot fails",
       [&] {
         FailOnce("POST /providers/tolvar/trigger_jackpot_win");
         Game().TriggerFeature(kJackpot);
       }},
  };
  for (const auto& [reason, fail] : failures) {
    SCOPED_TRACE(reason);
    OpenGame();
    fail();
    Spin();
    WaitForWords("The game has a problem");
    Tap("Popup_Error/_button");
    ReachLobby();
  }
  // This test has not opened the game before, so its archive is still to be fetched and can be
  // replaced by one that lacks what the engine needs.
  const std::string archive = NativeRounds::ArchiveOf(AllGames().at(kUnopenedGame - 1));
  GetFeature<Downloads>().Offer(archive, PackFiles({{"other.json", "{}"}}));
  OpenGameByTaps(kUnopenedGame);
  WaitForWords("The game has a problem");
  Tap("Popup_Error/_button");
  ReachLobby();
  OpenGame(kPortraitGame);
  Spin();
  WaitForEndOfPlay();
  ExpectBackendsBalance();
}

TEST_F(NativeGamesJourney, SettlesAThousandSpinsInOrderHoweverLateTheAnswers) {
  constexpr int kSpins = 1000;
  // The fixed seed gives the same delays in each run: 0 to 5 frames for an answer.
  std::minstd_rand random(7);
  GetBackend().DelayAnswers([&] { return static_cast<double>(random() % 6) * Stage::kFrameSeconds; });
  OpenGame();
  Game().SetSpeed(100);
  Game().SetBet(1000);
  for (int spin = 1; spin <= kSpins; ++spin) {
    if (spin % 10 == 0) Game().TriggerFeature(kBonus);  // its bet and its result are sent apart
    Game().Spin();
    // Waits for both the record and the end of play, so that the next spin does not start into an
    // unfinished round.
    _stage.WaitUntil([&] { return Rounds().size() == static_cast<std::size_t>(spin) && !Game().IsPlaying(); });
  }
  std::int64_t coins = 2'500'000 + 50'000 + 100'000;  // with the rewards of the game's mission
  for (int i = 0; i < kSpins; ++i) {
    // Copied, as a reference into the vector that Rounds() returns would not outlive this
    // statement.
    const NativeRounds::Round round = Rounds()[i];
    // Tokens count up from 1 without gaps, so this proves both the order and that no round is
    // missing or doubled.
    ASSERT_EQ(round.Token, i + 1);
    ASSERT_TRUE(round.IsSettled);
    coins += round.Win - round.Wager;
  }
  _stage.Wait(5);
  EXPECT_EQ(Coins(), coins);
  ExpectBackendsBalance();
}

}  // namespace
}  // namespace qs::sandbox
