/*
 * Plays games that run in a page under the client's own bottom bar, and checks the bets that reach
 * the backend. Taps or raw pointer input go in at one end; at the other the tests read the
 * backend's rounds, the number of spin requests and the balances. A round is on the backend's list
 * while its reels still turn, so WaitForRounds can return in the middle of play, whereas
 * WaitForEndOfPlay waits until play is over. The fixture brings the client to the lobby, and a
 * test then has to open a game before it spins.
 */
#include "sandbox/backend/script_games.h"
#include "base/format.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/materials/audio_clip_material.h"
#include "client/features/script_rendering/materials/texture_material.h"
#include "client/features/slots/services/free_spin_model.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/view_definitions.h"
#include "engine/graphics/draw_list.h"
#include "engine/input/input_system.h"
#include "engine/input/virtual_screen.h"
#include "engine/media/audio_source.h"
#include "engine/scene/scene.h"
#include "sandbox/backend/downloads.h"
#include "sandbox/backend/games.h"
#include "sandbox/backend/script_game_art.h"
#include "sandbox/games/reels_pages.h"
#include "sandbox/test/journeys/counter_watch.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using script_rendering::MaterialsFactory;
using script_rendering::TessalineNativeFactory;
using testing::IsEmpty;
using views::ViewDefinitions;

// Games that run in a page, which the client draws and whose buttons it has in its own bottom bar.
class ScriptGamesJourney : public Journey {
 protected:
  static constexpr int kGame = 7;
  static constexpr int kOtherGame = 4;  // upright
  static constexpr int kThirdGame = 1;
  static constexpr const char* kSpinRoute = "POST {host}/script_games/process_spin";

  ScriptGamesJourney() {
    // The settings are static and outlive a test, so a DiffRendering left behind by one would
    // change the next. The reset comes before a game can open.
    TessalineNativeFactory::Settings() = {};
    StartToLobby();
  }

  slots::IUnifiedPlayer& Player() { return _stage.Get<slots::IUnifiedPlayer>(); }
  const std::vector<ScriptGames::Round>& Rounds() { return GetFeature<ScriptGames>().Rounds(); }

  // Returns with the game's view open. Tests that expect loading to fail call OpenGameByTaps
  // instead, because they cannot wait for this view.
  void OpenGame(int gameId = kGame) {
    OpenGameByTaps(gameId);
    _stage.WaitForView(*ViewDefinitions::Game);
    _stage.Wait(1);
  }
  void Spin() {
    Tap("SpinButton");
    _stage.WaitUntil([&] { return Player().IsPlaying(); });
  }
  // Holds the pointer down until play begins, because a short tap would bet a single round. The
  // finger lifts after that, and auto spin goes on without it until StopButton is tapped.
  void SpinAutomatically() {
    const Vector2 point = _stage.Find("SpinButton").Rect().Position().Flat();
    auto& input = _stage.Engine().Get<InputSystem>();
    input.PressPointer(0, point);
    _stage.WaitUntil([&] { return Player().IsPlaying(); });
    input.ReleasePointer(0, point);
  }
  // Wants the exact number, so it has to be called before the backend can have gone past it. With
  // a higher count the wait would run out at its limit of 30.
  void WaitForRounds(std::size_t rounds) {
    _stage.WaitUntil([&] { return Rounds().size() == rounds; }, 30);
  }
  // The two extra seconds let the win and the counters settle before a test compares them.
  void WaitForEndOfPlay() {
    _stage.WaitUntil([&] { return !Player().IsPlaying(); });
    _stage.Wait(2);
  }
  void GoHome() {
    TapHomeInGame();
    ReachLobby();
  }
  void LeaveAfterAProblem() {
    WaitForWords("The game has a problem");
    Tap("Popup_Error/_button");
    ReachLobby();
  }

  std::size_t CountObjects() {
    // A std::function because a lambda held by auto could not call itself by name. An object
    // counts as 1 plus the sums of its children, so a parent with two leaves gives 3.
    const std::function<std::size_t(const GameObject&)> count = [&](const GameObject& object) {
      std::size_t sum = 1;
      for (const auto& each : object.Children()) sum += count(*each);
      return sum;
    };
    std::size_t sum = 0;
    for (const auto& each : _stage.Engine().GetScene().Roots()) sum += count(*each);
    return sum;
  }
  // What the rendering layer draws, by the names of its objects.
  std::vector<DrawItem> Drawn(const std::string& name) {
    std::vector<DrawItem> items;
    for (const DrawPass& pass : ListDrawing(_stage.Engine().GetScene())) {
      for (const DrawItem& each : pass.Items) {
        // An item may come without a source, so that is tested before the owner's name is read.
        if (each.Source && each.Source->Owner().Name() == name) items.push_back(each);
      }
    }
    return items;
  }
};

TEST_F(ScriptGamesJourney, PlaysWithTheBottomBar) {
  for (const bool sendsDifferences : {false, true}) {
    SCOPED_TRACE(sendsDifferences);
    TessalineNativeFactory::Settings().DiffRendering = sendsDifferences;
    // The second turn needs another game, or it would open with the 25,000 that the first turn
    // left instead of 10,000.
    OpenGame(sendsDifferences ? kGame : kThirdGame);  // a game keeps its last bet
    EXPECT_EQ(_stage.TextOf("BetValue"), "10,000");
    ExpectBackendsBalance();
    Spin();
    WaitForEndOfPlay();
    EXPECT_GT(Rounds().back().Win, 0);
    EXPECT_EQ(_stage.TextOf("WinValue"), Format("{0:N0}", Rounds().back().Win));
    ExpectBackendsBalance();

    Tap("IncreaseBetButton");
    _stage.Step(4);
    EXPECT_EQ(_stage.TextOf("BetValue"), "25,000");
    Spin();
    _stage.Wait(0.5f);
    Tap("StopButton");
    WaitForEndOfPlay();
    // Stopping the reels early does not take the bet back: the backend has the full stake of
    // 25,000 on record.
    EXPECT_EQ(Rounds().back().Wager, 25'000);
    EXPECT_EQ(_stage.TextOf("WinValue"), "0");
    ExpectBackendsBalance();

    Tap("RulesButton");
    _stage.Wait(0.5f);
    EXPECT_FALSE(_stage.CanTap("SpinButton"));
    Tap("RulesButton");
    _stage.Wait(0.5f);
    EXPECT_TRUE(_stage.CanTap("SpinButton"));
    GoHome();
  }
  // Each turn stakes 10,000 and 25,000, which is 70,000 in all. From 2,500,000 that leaves
  // 2,430,000, and the wins of the two first rounds add 50,000.
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'480'000);
}

TEST_F(ScriptGamesJourney, CountsForMissionsOnlyWhatThePlayerHasSeen) {
  OpenGame();
  Spin();
  // The backend has entered the round by now, but the reels still turn, so the mission count stays
  // at 0 until play has ended.
  WaitForRounds(1);
  _stage.Wait(1);
  EXPECT_EQ(GetBackend().GetPlayer().Deeds["spins"], 0);
  WaitForEndOfPlay();
  EXPECT_EQ(GetBackend().GetPlayer().Deeds["spins"], 1);
}

// "Stop" takes the place of "Spin", and the player may tap as quickly as he likes.
TEST_F(ScriptGamesJourney, StopsTheReelsWithADoubleTap) {
  OpenGame();
  DoubleTap("SpinButton");
  ASSERT_TRUE(Player().IsPlaying());
  _stage.WaitUntil([this] { return !Player().IsPlaying(); }, 2);  // by itself, this round takes longer
}

TEST_F(ScriptGamesJourney, PlaysByItselfWhenTheSpinButtonIsHeld) {
  OpenGame();
  SpinAutomatically();
  WaitForRounds(3);
  EXPECT_TRUE(Player().IsAutoPlaying());
  Tap("StopButton");
  WaitForEndOfPlay();
  EXPECT_FALSE(Player().IsAutoPlaying());
  // Still three, so tapping StopButton during the third round has kept a fourth from being bet.
  EXPECT_EQ(Rounds().size(), 3u);
  ExpectBackendsBalance();
  EXPECT_THAT(_stage.Logged("autospin_started"), Not(IsEmpty()));
}

// He taps "Home" just before the next round begins.
TEST_F(ScriptGamesJourney, StartsNoRoundOnceThePlayerGoesHomeDuringAutoSpin) {
  std::size_t ended = 0;
  Player().SpinEnded += [&](const auto&) { ++ended; };
  // Waits for at least one new round and goes on as long as the latest one brought a win, because
  // showing a win could make that round longer than the one it is compared with.
  const auto waitForARoundWithoutAWin = [&] {
    do {
      WaitForRounds(Rounds().size() + 1);
    } while (Rounds().back().Win > 0);
  };
  OpenGame();
  SpinAutomatically();
  waitForARoundWithoutAWin();
  const auto now = [] { return Engine::Current().Time().SinceStart; };
  const auto begin = now();
  // The init capture fixes the count at this moment, so a rise means that the round under way has
  // ended. The length is therefore the time from the backend's entry of a round to the end of its
  // play.
  _stage.WaitUntil([&, before = ended] { return ended > before; });
  const auto length = now() - begin;

  waitForARoundWithoutAWin();
  // Stops 0.1 seconds short of the measured length. If a round took 3 seconds, Home would be
  // tapped after 2.9, when auto spin is about to bet again.
  _stage.Wait(static_cast<float>(length) - 0.1f);
  const std::size_t rounds = Rounds().size();
  GoHome();
  EXPECT_EQ(Rounds().size(), rounds);
}

// The finger slides away, or the phone takes the touch over, as for a swipe from the lower edge or a call.
TEST_F(ScriptGamesJourney, BetsOnlyIfTheFingerLiftsFromTheSpinButton) {
  OpenGame();
  auto& input = _stage.Engine().Get<InputSystem>();
  const Vector2 spin = _stage.Find("SpinButton").Rect().Position().Flat(), elsewhere = spin + Vector2(-800, 320);
  const auto slideAwayFor = [&](float seconds) {
    input.MovePointer(0, elsewhere);
    _stage.Wait(seconds);
    input.ReleasePointer(0, elsewhere);
  };
  // Four ways for a touch to end without lifting on the button: it slides off and lifts soon, it
  // slides off and stays down for two seconds, it is cancelled, or the app goes to the background.
  // The second would also show an auto spin that starts although the finger has left.
  const std::function<void()> endings[] = {[&] { slideAwayFor(0.1f); }, [&] { slideAwayFor(2); },
                                           [&] { input.CancelPointer(0); }, [&] { StayInBackground(5); }};
  for (const auto& end : endings) {
    // The distance from the start of the array is the index, 0 to 3, and tells in a failure which
    // ending was tried.
    SCOPED_TRACE(&end - endings);
    input.PressPointer(0, spin);
    _stage.Step(3);
    end();
    _stage.Wait(2);
    EXPECT_EQ(CountRequests(kSpinRoute), 0u);
    EXPECT_FALSE(Player().IsAutoPlaying());
  }
}

// The banner leads to the season's screen, behind which the game would go on betting.
TEST_F(ScriptGamesJourney, RestsTheBannerOfAMilestoneBetweenTheRoundsOfAutoSpin) {
  OpenGame();
  SpinAutomatically();
  WaitForRounds(1);
  const auto announce = [this] {
    _stage.Get<notifications::INotificationsModel>().Queue(Make<notifications::MilestoneNotification>());
    WaitForWords("You reached your next reward!");
  };
  announce();
  // Looks at every step rather than now and then, so that a short gap between two rounds in which
  // the banner could be tapped is not missed.
  while (Rounds().size() < 3) {
    EXPECT_FALSE(CanTap("MilestoneBanner/Panel/Open"));
    _stage.Step();
  }
  Tap("StopButton");
  WaitForEndOfPlay();
  // Queued anew, because the first banner may have gone while the rounds went on.
  announce();
  Tap("MilestoneBanner/Panel/Open");
  _stage.WaitForView(*ViewDefinitions::SeasonViewMissionHub);
}

// The first tap ends auto spin, and the reels turn on for a while. Once he has seen them stand, he wants to spin by
// hand.
TEST_F(ScriptGamesJourney, StopsAfterSeveralTapsWithoutAnotherBet) {
  OpenGame();
  SpinAutomatically();
  WaitForRounds(1);
  // Stop and Spin share this place, so tapping by position hits whichever of them is there, as a
  // thumb would.
  const Vector2 place = FindPlace("StopButton");
  _stage.TapAt(place);
  const std::size_t bets = CountRequests(kSpinRoute);
  const auto tapOn = [&] {
    _stage.Wait(0.2f);
    _stage.TapAt(place);
  };
  while (Player().IsPlaying()) tapOn();
  // Three taps take 0.6 seconds, during which the resting button has to swallow them. Four more
  // last until 1.4 seconds, and by then it has woken and taken exactly one bet.
  for (int taps = 0; taps < 3; ++taps) tapOn();
  EXPECT_FALSE(CanTap("SpinButton")) << "it looks as it is";
  EXPECT_EQ(CountRequests(kSpinRoute), bets);
  for (int taps = 0; taps < 4; ++taps) tapOn();
  EXPECT_EQ(CountRequests(kSpinRoute), bets + 1);
}

TEST_F(ScriptGamesJourney, IgnoresAFingerThatWasOnTheSpinButtonBeforeItWoke) {
  OpenGame();
  SpinAutomatically();
  Tap("StopButton");
  _stage.WaitUntil([this] { return !Player().IsPlaying(); });
  const std::size_t bets = CountRequests(kSpinRoute);
  const Vector2 place = _stage.Find("SpinButton").Rect().Position().Flat();
  auto& input = _stage.Engine().Get<InputSystem>();
  // Pressed as soon as play is over, while the button still rests, and held for 3 seconds, past
  // its waking. Neither the long hold nor the lift may then bet.
  input.PressPointer(0, place);
  _stage.Wait(3);
  input.ReleasePointer(0, place);
  _stage.Wait(1);
  EXPECT_EQ(CountRequests(kSpinRoute), bets);
  EXPECT_TRUE(CanTap("SpinButton"));
}

TEST_F(ScriptGamesJourney, KnowsDuringAutoSpinWhatWasSpentOnAnotherPhone) {
  OpenGame();
  SpinAutomatically();
  WaitForRounds(2);
  // Spending behind the client's back makes its balance differ from the backend's for a while, so
  // the watch on the counters is told before the money goes.
  _counters->AllowLateSpending();  // until the next round begins
  ASSERT_TRUE(GetPlayer().Spend("coins", 400'000));
  WaitForRounds(4);
  _stage.Wait(0.5f);
  EXPECT_TRUE(Player().IsAutoPlaying());
  EXPECT_EQ(ClientCoins(), GetPlayer().Balance("coins"));

  // Leaves 500 coins, less than the bet of 10,000. Auto spin has to notice this by itself, so the
  // fourth round stays the last, and a spin by hand afterwards sends no request either.
  ASSERT_TRUE(GetPlayer().Spend("coins", GetPlayer().Balance("coins") - 500));
  WaitForWords("Not enough coins");
  EXPECT_EQ(Rounds().size(), 4u);
  _stage.PressBack();
  _stage.Wait(5);
  ExpectBackendsBalance();
  const std::size_t bets = CountRequests(kSpinRoute);
  Tap("SpinButton");
  WaitForWords("Not enough coins");
  EXPECT_EQ(CountRequests(kSpinRoute), bets);
}

TEST_F(ScriptGamesJourney, ChargesNothingForAFreeSpin) {
  constexpr std::int64_t kTooFewCoins = 500;
  _counters->AllowLateSpending();  // on another phone
  ASSERT_TRUE(GetPlayer().Spend("coins", GetPlayer().Balance("coins") - kTooFewCoins));
  AnnounceFile("pushes/free_spin_won.json");
  OpenGame();
  Spin();
  WaitForEndOfPlay();
  // 500 coins could not pay a bet of 10,000, so the round is possible only through the free spin.
  // The balance is then 500 plus the win, with no stake taken off.
  EXPECT_EQ(GetPlayer().Balance("coins"), kTooFewCoins + Rounds().at(0).Win);
  EXPECT_FALSE(_stage.Get<slots::IFreeSpinModel>().CurrentFreeSpin());
  ExpectBackendsBalance();
}

TEST_F(ScriptGamesJourney, DrawsAGameAndLeavesNothingOfIt) {
  const std::string folder = ScriptGames::FolderOf(AllGames().at(kGame - 1));
  std::size_t objectsLeft = 0;
  // The requests add up over both turns: the first opening makes 3, and the second adds 1 for the
  // script.
  for (const int downloads : {3, 4}) {  // the game's script is not cached
    OpenGame();
    EXPECT_EQ(GetFeature<Downloads>().Requests(folder), downloads);
    Spin();
    EXPECT_TRUE(_stage.Find(Format("Sound_1_{0}", static_cast<int>(kSpinSound))).Get<AudioSource>()->IsPlaying());
    EXPECT_FALSE(Drawn("Text2d").empty());
    // Weak pointers watch the assets without keeping them alive. Shared ones would hold them past
    // GoHome, and the check for their release would fail.
    std::vector<std::weak_ptr<void>> assets;
    int cutSprites = 0;
    for (const DrawItem& each : Drawn("Sprite2d")) {
      assets.emplace_back(each.MainTexture);
      // The comparison adds 1 for a sprite whose clip is lower than 0.6 of the rendered height.
      // That fits the 20 symbols, 5 reels by 4. The 27 sprites are 1 background, 1 button, 5 reels
      // and these 20.
      cutSprites += each.Clip->Height < 0.6f * Player().RenderRect().Height;
    }
    EXPECT_EQ(assets.size(), 27u) << "a background, a button, and five reels with four symbols each";
    EXPECT_EQ(cutSprites, 20);
    for (const std::uint32_t each : {kSpinSound, kWinSound}) {
      assets.emplace_back(MaterialsFactory::Instance()->GetAudioClip(each));
    }

    GoHome();
    EXPECT_TRUE(std::ranges::all_of(assets, [](const auto& each) { return each.expired(); }));
    const std::size_t objects = CountObjects();
    // The first turn has nothing to compare with and sets the measure. Objects that the first game
    // leaves for good are thereby accepted, but the second turn may not add to them.
    if (objectsLeft > 0) EXPECT_EQ(objects, objectsLeft);
    objectsLeft = objects;
  }
}

TEST_F(ScriptGamesJourney, FinishesARoundAfterALostConnection) {
  OpenGame();
  FailOnce(kSpinRoute, {.Fault = Mishap::Drop});
  Spin();
  WaitForEndOfPlay();
  // The client has to get over the dropped connection by itself, and trying again must not enter a
  // second round.
  EXPECT_EQ(Rounds().size(), 1u);
  ExpectBackendsBalance();
}

TEST_F(ScriptGamesJourney, OpensTheNextGameAfterAFailure) {
  const std::string files = "GET {host}/files/" + ScriptGames::FolderOf(AllGames().at(kGame - 1));
  // A file that an earlier attempt has cached might not be requested again, and its failure would
  // then not take place. The list therefore lets a file fail before an attempt that gets past it.
  for (const std::string& route : {files + "/resources/tessaline_manifest.json", files + "/resources/android/reels.tgz",
                                   files + "/frontend.js", std::string("POST {host}/script_games/connect")}) {
    SCOPED_TRACE(route);
    FailOnce(route);
    OpenGameByTaps(kGame);
    LeaveAfterAProblem();
  }
  OpenGame();
  FailOnce(kSpinRoute);
  Spin();
  LeaveAfterAProblem();

  OpenGame();
  // Stays in force until it is set back, unlike FailOnce, so a repeated request fails as well.
  GetFeature<ScriptGames>().IsReachable = false;
  Spin();
  LeaveAfterAProblem();
  GetFeature<ScriptGames>().IsReachable = true;

  // Another game, with a page of its own, has to load and play a full round after all the failures
  // of the first.
  OpenGame(kOtherGame);
  Spin();
  WaitForEndOfPlay();
  ExpectBackendsBalance();
  GoHome();
}

TEST_F(ScriptGamesJourney, CanBeLeftAfterACrashOfItsPage) {
  // The functions bring the client to the point where its page crashes. The first uses
  // OpenGameByTaps, since OpenGame would return only after loading.
  const std::pair<const char*, std::function<void()>> moments[] = {
      {"while it loads",
       [&] {
         OpenGameByTaps(kGame);
         WaitForWords("76%");
       }},
      {"between two rounds", [&] { OpenGame(); }},
      {"in a round",
       [&] {
         OpenGame();
         Spin();
       }},
  };
  for (const auto& [moment, reach] : moments) {
    SCOPED_TRACE(moment);
    reach();
    _pages->Crash();
    _stage.Wait(61);
    // The back key has to lead to the lobby although the page can no longer answer. The balances
    // are compared after each crash because the last one comes when a round has begun.
    _stage.PressBack();
    ReachLobby();
    ExpectBackendsBalance();
  }
  // The crashes may leave nothing behind that hinders a new page, so a full round is played at the
  // end.
  OpenGame();
  Spin();
  WaitForEndOfPlay();
  ExpectBackendsBalance();
}

}  // namespace
}  // namespace qs::sandbox
