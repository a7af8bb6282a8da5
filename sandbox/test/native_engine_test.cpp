/*
 * Drives the sandbox's slot engine through the bridge that the client uses for native games. Calls
 * go down through ITolvarMethods and the platform, and the engine's events come back through
 * ITolvarEvents, where the fixture writes each one down as a short text such as "stake 200".
 * Nothing arrives by itself: Heard() runs the frames and hands over what was noted, so every
 * expectation covers the calls since the one before. Recovery data lies in files under the stage's
 * root and outlives a game, which is what several tests rely on.
 */
#include <gmock/gmock.h>

#include "base/json.h"
#include "client/core/utils/scheduling/main_thread_scheduler.h"
#include "client/features/native_slots/bridge/bindings.h"
#include "client/features/native_slots/bridge/tolvar_events.h"
#include "client/features/native_slots/bridge/tolvar_methods.h"
#include "client/features/native_slots/bridge/tolvar_platform.h"
#include "engine/files/local_files.h"
#include "engine/native/native_library.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/stage.h"
#include "sandbox/games/native_libraries.h"

namespace qs::sandbox {
namespace {

using namespace native_slots;
using testing::ElementsAre;
using testing::IsEmpty;

// The sandbox's slot engine, as the client reaches it: a library that is loaded by name.
class NativeEngineTest : public testing::Test {
 protected:
  // The order matters: the libraries are registered and the bridge is bound before the container
  // is asked for the platform, on which both the methods and the events are built.
  NativeEngineTest() {
    UseNativeLibraries();
    BindTolvarBridge(_stage.Container());
    _platform = _stage.Container().Get<ITolvarPlatformFactory>().Create();
    _methods = MakeTolvarMethods(_platform, _logger);
    _methods->SetEnabled(true);  // the library may remember the end of an earlier test
    _events = MakeTolvarEvents(*_platform, _logger, Self(&_stage.Canvas().Add<utils::MainThreadScheduler>()));
    _events->Loaded += [this](const LoadedPayload* each) { Note("loaded", each->Success); };
    _events->RecoveryStatusChanged += [this](const auto* each) { Note("recovery", static_cast<int>(each->Status)); };
    _events->StakeChanged += [this](const StakeChangedPayload* each) { Note("stake", each->Value); };
    _events->BalanceInsufficient += [this](const auto* each) { Note("too few coins", each->Stake); };
    _events->RoundStarted += [this](const RoundStartedPayload* each) { Note("started", each->Wager); };
    _events->RoundEnded += [this](const RoundEndedPayload* each) { Note("ended", each->Win); };
    _events->RoundPresented += [this] { Note("presented", 1); };
    // This value is read from the JSON that the engine sent, not from a field of the payload.
    _events->JackpotTriggered += [this](const JackpotTriggeredPayload* each) {
      Note("jackpot", Json::Parse(each->OriginalJson)["tier_position"].As<int>());
    };
    _events->CollectJackpotWin += [this](const auto* each) { Note("collect", each->WinId); };
    Platform::Get<IFiles>().Write(_stage.Platform().Root / "game.json",
                                  R"({"title": "Test", "number": 1, "color": [1, 0.5, 0]})");
    // The first result pays twice the stake, the second nothing. In "winners" a 1 marks a symbol
    // that belongs to the win: positions 0, 3 and 6 of the first result all hold symbol 4.
    Platform::Get<IFiles>().Write(_stage.Platform().Root / "reels.json", R"({
      "pays": [[1, 3, 10], [2, 5, 20], [3, 8, 50]],
      "results": [{"symbols": "456417428123123", "winners": "100100100000000", "pays": 2},
                  {"symbols": "123456789123456", "winners": "000000000000000", "pays": 0}]})");
  }
  ~NativeEngineTest() override {
    // Events that are still pending are finished while the fixture, to which their handlers write,
    // is still whole.
    _methods->DestroyGame();
    _finishEvents();
  }

  template <class T>
  void Note(const char* event, const T& value) {
    // Format writes a bool as "True" or "False", hence "loaded True" in the expectations.
    _heard.push_back(event + (' ' + Format("{0}", value)));
  }
  // What the engine reported within these frames.
  std::vector<std::string> Heard(int frames = 1) {
    for (int i = 0; i < frames; ++i) {
      _methods->Render();
      _finishEvents();
      // The step comes last because the scheduler that the events were given is a component on the
      // stage's canvas and needs the stage to run.
      _stage.Step();
    }
    // Leaves an empty list behind, so an event is returned only once.
    return std::exchange(_heard, {});
  }
  void CreateGame(bool clearsRecoveryData = true, const std::string& archive = "") {
    const std::string root = _stage.Platform().Root.Path();
    // The stakes are the bets times their scale factors, so index 0 plays for 100 and index 1 for
    // 200. The game covers 1000 by 1000 from y = 100 on, and the tests tap in these screen
    // coordinates. Location, name and player together make up the path of the recovery file,
    // test_6_.json under the root.
    const JsonObject configuration{{"gameName", "test"},
                                   {"recoveryFileLocation", root},
                                   {"persistentGameData", ""},
                                   {"playerId", "6"},
                                   {"paths", JsonArray{root + archive}},
                                   {"sessionId", "s"},
                                   {"gameX", 0.0},
                                   {"gameY", 100.0},
                                   {"gameWidth", 1000.0},
                                   {"gameHeight", 1000.0},
                                   {"initialRoundToken", 5},
                                   {"clearRecoveryData", clearsRecoveryData},
                                   {"betIndex", 0},
                                   {"minBetLevel", 0},
                                   {"maxBetLevel", 1},
                                   {"bets", JsonArray{1, 2}},
                                   {"scale_factors", JsonArray{100, 100}}};
    // The call is answered with true even if the archive does not exist; that failure shows only
    // later, as "loaded False".
    EXPECT_EQ(_platform->EngineHandleCall("createGame", Json(configuration).ToString()), R"({"r":true})");
  }
  void TapAt(float x, float y) {
    _methods->TouchStart({.X = x, .Y = y});
    _methods->TouchEnd({.X = x, .Y = y});
  }

  Stage _stage;
  NativeFunction<void()> _finishEvents{"AndroidHostExtension", "sandboxFinishEvents"};
  const std::shared_ptr<slots::SlotGameLogger> _logger = Make<slots::SlotGameLogger>();
  std::shared_ptr<ITolvarPlatform> _platform;
  std::shared_ptr<ITolvarMethods> _methods;
  std::shared_ptr<ITolvarEvents> _events;
  std::vector<std::string> _heard;
};

TEST_F(NativeEngineTest, PlaysRoundsThatItsReelsDecide) {
  _methods->SetEnabled(true);
  _methods->SetBalance(250);
  CreateGame();
  EXPECT_THAT(Heard(), ElementsAre("loaded True"));
  _methods->SetBetIndex(1);
  _methods->Spin();
  _methods->Spin();  // ignored during the round
  EXPECT_THAT(Heard(), ElementsAre("stake 200", "started 200"));
  // The first result pays 2 for a stake of 200, which makes 400.
  EXPECT_THAT(Heard(200), ElementsAre("ended 400", "presented 1"));

  _methods->Spin();
  EXPECT_THAT(Heard(), IsEmpty()) << "the client has not cleared the recovery data";
  _methods->ClearRecoveryData();
  // One coin less than the stake. A tap on the reels does not spin at all, whereas a tap on the
  // button tries to and reports the shortage.
  _methods->SetBalance(199);
  TapAt(500, 600);  // the reels
  EXPECT_THAT(Heard(), IsEmpty());
  TapAt(500, 1030);
  EXPECT_THAT(Heard(), ElementsAre("too few coins 200"));

  _methods->SetBalance(1000);
  // A tap on a disabled game is dropped, not kept until the game is enabled again.
  _methods->SetEnabled(false);
  TapAt(500, 1030);
  _methods->SetEnabled(true);
  // The finger leaves the button and returns to it before it is lifted. Having moved away cancels
  // the tap, although both ends lie on the button.
  _methods->TouchStart({.X = 500, .Y = 1030});
  _methods->TouchMove({.X = -1000, .Y = -1000});
  _methods->TouchEnd({.X = 500, .Y = 1030});
  EXPECT_THAT(Heard(), IsEmpty());
  TapAt(90, 920);  // lowers the bet
  EXPECT_THAT(Heard(), ElementsAre("stake 100"));
  _methods->UpdateMinBetLevel(-1);  // the limit is none of the bets
  _methods->UpdateMaxBetLevel(-1);
  // With such limits the bet may not rise: index 1 would mean 200, but the stake is reported as
  // 100 again.
  _methods->SetBetIndex(1);
  EXPECT_THAT(Heard(), ElementsAre("stake 100"));
}

TEST_F(NativeEngineTest, HoldsARoundUntilItsJackpotIsKnown) {
  _methods->SetBalance(1000);
  CreateGame();
  // Asked for before the spin, the feature makes this round win a jackpot. It then stays open:
  // even 500 frames bring no "ended".
  _methods->TriggerFeature(1);
  _methods->Spin();
  EXPECT_THAT(Heard(500), ElementsAre("loaded True", "started 100", "jackpot 2"));
  _methods->JackpotWinAvailable({.WinId = 7, .TierPosition = 1, .WinAmount = 5000});
  EXPECT_THAT(Heard(1), ElementsAre("collect 7"));
  // The game is made anew with its recovery data kept, so the round resumes at the jackpot and
  // reports it a second time.
  CreateGame(/*clearsRecoveryData=*/false);
  EXPECT_THAT(Heard(500), testing::Contains("jackpot 2")) << "the backend may not have heard of the collection";
  _methods->JackpotWinAvailable({.WinId = 7, .TierPosition = 1, .WinAmount = 5000});
  // The round ends with its own win, 2 times 100; the jackpot's 5000 are not part of it.
  EXPECT_THAT(Heard(200), ElementsAre("collect 7", "ended 200", "presented 1"));
}

TEST_F(NativeEngineTest, RecoversOnlyAsTheBackendSays) {
  _methods->SetBalance(1000);
  CreateGame();
  _methods->Spin();
  EXPECT_THAT(Heard(), ElementsAre("loaded True", "started 100"));
  _methods->DestroyGame();
  CreateGame(false);
  // The resumed round ends without a second "started", since its stake was already reported before
  // the game was destroyed.
  EXPECT_THAT(Heard(300), ElementsAre("recovery 1", "loaded True", "recovery 2", "ended 200", "presented 1"));
  _methods->DestroyGame();
  CreateGame(true);
  EXPECT_THAT(Heard(200), ElementsAre("loaded True"));
  // One file breaks off in the middle, the other is complete JSON but holds 3 symbols where the
  // reels have 15. Both are turned down with the same status, and the game loads nevertheless.
  for (const char* each :
       {"{\"token\": 5, \"wag", "{\"token\": 5, \"wager\": 100, \"win\": 0, \"symbols\": \"172\"}"}) {
    Platform::Get<IFiles>().Write(_stage.Platform().Root / "test_6_.json", each);
    CreateGame(false);
    EXPECT_THAT(Heard(200), ElementsAre("recovery -5", "loaded True")) << each;
  }
  CreateGame(true, "/missing");
  // A game that failed to load ignores the spin, so only the failure is heard.
  _methods->Spin();
  EXPECT_THAT(Heard(), ElementsAre("loaded False"));
}

TEST_F(NativeEngineTest, DrawsOnlyWhatHasChanged) {
  NativeFunction<void(std::uint8_t*, std::int32_t, std::int32_t, double, double)> setSurface{"AndroidHostExtension",
                                                                                             "sandboxSetSurface"};
  NativeFunction<std::int32_t()> countPictures{"AndroidHostExtension", "sandboxCountPictures"};
  // Counts only the pictures of these frames. The events heard meanwhile are thrown away.
  const auto drawnIn = [&](int frames) {
    const std::int32_t before = countPictures();
    Heard(frames);
    return countPictures() - before;
  };
  _methods->SetBalance(1000);
  CreateGame();
  EXPECT_EQ(drawnIn(5), 0) << "nobody looks";

  // Half the screen's width and height, and then a quarter of its width. The game leaves the top of the screen free.
  for (const int width : {500, 250}) {
    // Four bytes per pixel. The height is that of the screen down to the game's lower edge, (100 +
    // 1000) * 0.5 = 550. The engine draws straight into this buffer, so it has to be detached
    // before the vector goes out of scope.
    std::vector<std::uint8_t> pixels(4 * width * 550);
    setSurface(pixels.data(), width, 550, width / 1000.0, 0.5);
    // Five frames but one picture: a game at rest is drawn once for a new surface.
    EXPECT_EQ(drawnIn(5), 1);
    // The buffer starts with the bottom row, so y is turned round here; the fourth byte is the
    // opacity. The game begins at y = 100, which is row 50 at half size: row 49 is clear and row
    // 51 is covered.
    const auto opacityAt = [&](int x, int y) { return pixels[4 * ((550 - 1 - y) * width + x) + 3]; };
    EXPECT_EQ(opacityAt(0, 49), 0);
    EXPECT_EQ(opacityAt(0, 51), 255);
    EXPECT_EQ(opacityAt(width - 1, 549), 255);
    const auto still = pixels;
    _methods->Spin();
    EXPECT_EQ(drawnIn(50), 50);
    EXPECT_NE(pixels, still);
    // Lets the round end and clears its data, as otherwise the next width could not spin.
    Heard(500);
    _methods->ClearRecoveryData();
    setSurface(nullptr, 0, 0, 1, 1);
    EXPECT_EQ(drawnIn(5), 0);
  }
}

}  // namespace
}  // namespace qs::sandbox
