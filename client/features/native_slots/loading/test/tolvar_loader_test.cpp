/*
 * Runs complete loads through the client, with a scripted backend for the archives and a fake
 * engine that reports progress, success and recovery. Between them the tests cover the normal
 * path, the reuse and removal of files, failures at several stages, cancellation in each frame and
 * the recovery of a round. They look at the files left on disk, the calls the engine received and
 * the failure of the load's task. The game counts as open when the engine has sent "loaded".
 */
#include "client/core/assets/cache/web_cache_loader.h"
#include "client/core/device/testing/java_classes.h"
#include "client/core/network/web_request_exceptions.h"
#include "client/features/native_slots/loading/impl/tolvar_analytics_service.h"
#include "client/features/native_slots/loading/impl/tolvar_loading_exception.h"
#include "client/features/native_slots/loading/impl/unzipper.h"
#include "client/features/native_slots/loading/test/loading_stage.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/gui/views/view_definitions.h"

namespace qs::native_slots {
namespace {

using testing::ElementsAre;
using testing::FloatNear;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

constexpr const char* kAssets = "TOLVAR/Assets";
constexpr const char* kArchives = "DefaultWebCache/SlotAssets";

const ScriptedAnswer kArt{.Body = Packed({{"high/reel.png", "reel"}, {"rules.txt", "rules"}})};

// Counts the requests for archives, which tells whether a load used the files already on disk.
std::size_t Downloads(LoadingStage& stage) { return stage.Backend().Sent("GET https://cdn.test/*").size(); }

TEST(TolvarLoaderTest, UnpacksTheArchivesAndCreatesTheGame) {
  LoadingStage stage;
  stage.AddArchive("reels_art", kArt);
  stage.AddArchive("SharedSounds", {.Body = Packed({{"GAMES/spin.ogg", "spin"}})});
  stage.StartToLobby();

  const Task<> load = stage.LoadToEngine();
  EXPECT_THAT(stage.FilesIn(kAssets),
              ElementsAre("SharedSounds/GAMES/spin.ogg", "reels_art/high/reel.png", "reels_art/rules.txt"));
  const std::string root = stage.Platform().Folders->Persistent + "/" + kAssets;
  // The engine gets a folder for each archive, but for SharedSounds it is the GAMES folder inside.
  // The order is that of the response, not that of the file listing above.
  EXPECT_THAT(stage.Configuration["paths"].Items(), ElementsAre(root + "/reels_art", root + "/SharedSounds/GAMES"));
  // The first 0.2 of the progress is not the loader's. With the assets complete it has reported
  // 0.9 of its own part, which gives 0.2 + 0.8 * 0.9 = 0.92.
  EXPECT_THAT(stage.Progress.back(), FloatNear(0.2f + 0.8f * 0.9f, 1e-5f));
  EXPECT_TRUE(std::ranges::is_sorted(stage.Progress));

  // Half of the engine's share of 0.1 adds 0.05, so the loader is at 0.95 and the whole at 0.2 +
  // 0.8 * 0.95 = 0.96.
  stage.SlotEngine.Send("loading", R"({"percentage": 50})");
  EXPECT_THAT(stage.Progress.back(), FloatNear(0.2f + 0.8f * 0.95f, 1e-5f));
  // However long the engine takes here, the load stays open until "loaded" arrives.
  stage.Wait(60);
  EXPECT_FALSE(load.IsDone());
  stage.SlotEngine.Send("loaded", R"({"success": true})");
  EXPECT_EQ(stage.FailureOf(load), nullptr);
  stage.Wait(1);
  EXPECT_THAT(stage.Backend().Sent("POST /api/events/log").back().Body, HasSubstr("wrapper_loading_completed"));
}

TEST(TolvarLoaderTest, OpensAndClosesAGameOfTheLobby) {
  LoadingStage stage;
  stage.InitData["user"] = JsonObject{{"balance", 300}, {"update_version", 1}, {"profile_language", "en"}};
  stage.AddGame(JsonObject{
      {"provider_data",
       JsonObject{
           {"game_id", 42}, {"internal_name", "reels"}, {"provider", "tolvar"}, {"display_mode", "landscape"}}}});
  stage.StartToLobby();
  auto& loader = stage.Get<slots::ISlotGameLoader>();
  loader.OpenGame(42);
  stage.WaitUntil([&] { return !stage.Configuration.IsNull(); }, 60);
  stage.SlotEngine.Send("loaded", R"({"success": true})");
  stage.WaitForView(*views::ViewDefinitions::Game);
  // The exact order matters: the player is enabled and has its balance before createGame, and gets
  // the balance again together with the sound state afterwards.
  EXPECT_THAT(stage.SlotEngine.TakeCalls(),
              ElementsAre("setEnabled [true]", "setBalance [300]", StartsWith("createGame"), "setBalance [300]",
                          "setMuted [false]"));
  loader.ExitGame();
  stage.WaitForLobby();
  stage.Wait(2);
  // TakeCalls above removed the calls from the opening, so this counts those of the exit. The
  // engine must be told to destroy the game once, not once for each part that closes.
  EXPECT_EQ(std::ranges::count(stage.SlotEngine.TakeCalls(), "destroyGame"), 1);
}

TEST(TolvarLoaderTest, KeepsTheFilesOfTheLatestGameOnly) {
  LoadingStage stage;
  stage.AddArchive("reels_art", kArt);
  stage.StartToLobby();
  stage.OpenGame();
  stage.OpenGame();
  // The second opening finds the archive unpacked and downloads nothing.
  EXPECT_EQ(Downloads(stage), 1u);

  const JsonObject reels = stage.Response;
  // Clears the list of archives, so that the next response names other_art alone.
  stage.Response.erase("tolvar_provider");
  stage.AddArchive("other_art", kArt);
  // What a client leaves that dies while it unpacks.
  stage.Platform().Files->Write(stage.Platform().Folders->Persistent + "/TOLVAR/Assets/other_art.1234/half", "");
  // This load has to remove both the previous game's folder and the half-unpacked one, whose name
  // differs from the target by its suffix.
  stage.OpenGame();
  EXPECT_THAT(stage.FilesIn(kAssets), ElementsAre("other_art/high/reel.png", "other_art/rules.txt"));

  // The folder of reels_art was deleted by the load in between, so it has to be unpacked anew.
  stage.Response = reels;
  stage.OpenGame();
  EXPECT_THAT(stage.FilesIn(kAssets), ElementsAre("reels_art/high/reel.png", "reels_art/rules.txt"));
}

// Each case breaks the load at a different point, from the space check to the engine's answer.
// Whatever was downloaded or unpacked by then must be gone, and the type of the failure must tell
// the cause.
TEST(TolvarLoaderTest, AFailedLoadLeavesNoFiles) {
  const struct {
    const char* Name;
    std::function<void(LoadingStage&)> Break;
    TypeKey Failure;
  } cases[] = {
      {"no space",
       [](LoadingStage& stage) { stage.Platform().Java->Answer(device::kDiskUtils, "getFreeSpace", 49'999'999); },
       TypeKey::Of<assets::OutOfSpaceException>()},
      {"missing archive", [](LoadingStage& stage) { stage.AddArchive("b", {.Status = 404}); },
       TypeKey::Of<network::WebRequestProtocolException>()},
      {"damaged archive", [](LoadingStage& stage) { stage.AddArchive("b", {.Body = "damaged"}); },
       TypeKey::Of<TolvarAssetsUnzipException>()},
      {"escaping archive", [](LoadingStage& stage) { stage.AddArchive("b", {.Body = Packed({{"../c/x", "x"}})}); },
       TypeKey::Of<TolvarAssetsUnzipException>()},
      {"archive without a name", [](LoadingStage& stage) { stage.AddArchive("", kArt); }, TypeKey::Of<IoException>()},
      {"engine",
       [](LoadingStage& stage) {
         // Answers from within the createGame call. This replaces the stage's handler that fills
         // Configuration, which is why the test uses Load and not LoadToEngine, whose wait would
         // never end.
         stage.SlotEngine.Called = [&](const std::string& name, const std::string&) {
           if (name == "createGame") stage.SlotEngine.Send("loaded", R"({"success": false})");
         };
       },
       TypeKey::Of<TolvarLoadingException>()},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Name);
    LoadingStage stage;
    // A good archive comes first in the list, so the cases with a bad second one also show that
    // its files do not stay behind.
    stage.AddArchive("a", kArt);
    each.Break(stage);
    stage.StartToLobby();
    const auto failure = stage.FailureOf(stage.Load());
    ASSERT_NE(failure, nullptr);
    EXPECT_EQ(TypeNameOf(failure), each.Failure.Name()) << MessageOf(failure);
    // Looks at both places, the unpacked folders and the cache of downloaded archives, since a
    // load writes to each.
    EXPECT_THAT(stage.FilesIn("TOLVAR"), IsEmpty());
    EXPECT_THAT(stage.FilesIn(kArchives), IsEmpty());
  }
}

TEST(TolvarLoaderTest, ALoadCanBeCancelledInAnyFrame) {
  LoadingStage stage;
  stage.AddArchive("a", kArt);
  // The answer takes two frames, which gives more points at which the load can be cancelled.
  stage.AddArchive("b", {.Body = kArt.Body, .Frames = 2});
  stage.StartToLobby();
  bool reachedEngine = false;
  // Each pass cancels one frame later than the last: at once, after one frame, after two, and so
  // on. It ends with the first pass in which the engine had been asked to create the game.
  for (int frames = 0; !reachedEngine; ++frames) {
    SCOPED_TRACE(frames);
    CancellationSource source;
    const Task<> load = stage.Load(source.Token());
    stage.Step(frames);
    ASSERT_FALSE(load.IsDone());
    // Has to be read before the cancellation, because it decides what the engine is expected to
    // hear.
    reachedEngine = !stage.Configuration.IsNull();
    source.Cancel();
    EXPECT_TRUE(IsCancellation(stage.FailureOf(load)));
    // The flag counts as 0 or 1: destroyGame is sent once if the game was requested, and not at
    // all before that.
    EXPECT_EQ(std::ranges::count(stage.SlotEngine.TakeCalls(), "destroyGame"), reachedEngine);
    EXPECT_THAT(stage.FilesIn("TOLVAR"), IsEmpty());
  }
  // The cancelled loads must not leave anything behind that keeps the next one from working.
  stage.OpenGame();
}

// Keeps the status of each recovery event and ignores other events. ItemId is read without a
// check, so a recovery event must carry one.
struct RecordingEvents final : Object, slots::ISlotEventSender {
  void Send(const slots::SlotEvent& event) override {
    if (event.ActionType == "tolvar_recovery_status") Statuses.push_back(*event.ItemId);
  }
  std::vector<std::string> Statuses;
};

// In these cases 1 stands for a recovery that is still running, 2 ends it with success and a
// negative status ends it with a failure. A status of 0 is a recovery point: it is not logged and
// does not end the wait.
TEST(TolvarLoaderTest, WaitsForTheRecoveryOfARound) {
  const struct {
    std::vector<int> Statuses;
    const char* Result;
    std::vector<std::string> Logged;
  } cases[] = {
      {{1, 0, 1, 2}, "recovered", {"1", "1", "2"}},
      {{2}, "recovered", {"2"}},
      {{1, -2}, "failed", {"1", "-2"}},
      {{-255}, "failed", {"-255"}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(testing::PrintToString(each.Statuses));
    LoadingStage stage;
    const auto analytics = Make<RecordingEvents>();
    // Reaches the analytics service alone, so other senders keep the real one.
    stage.Container().Instance(analytics).As<slots::ISlotEventSender>().OnlyInto<TolvarAnalyticsService>();
    stage.StartToLobby();
    std::vector<std::string> heard;
    auto& loader = stage.Get<slots::IUnifiedGameLoader>();
    loader.RecoveryStarted += [&] { heard.push_back("started"); };
    loader.RecoveryFinished += [&](const slots::RecoveryResult& result) {
      // An unsuccessful result must carry a TolvarRecoveryException, and a successful one must
      // not.
      EXPECT_EQ(As<TolvarRecoveryException>(result.Exception) == nullptr, result.IsSuccessful);
      heard.push_back(result.IsSuccessful ? "recovered" : "failed");
    };

    const Task<> load = stage.LoadToEngine();
    // Drops the calls made so far, so that those counted at the end belong to the recovery.
    stage.SlotEngine.TakeCalls();
    for (const int status : each.Statuses) {
      stage.SlotEngine.Send("recoveryStatus", "{\"status\": " + std::to_string(status) + "}");
      // "loaded" must not finish the load while a recovery is running, even if the engine sends it
      // more than once.
      if (status == 1) {
        stage.SlotEngine.Send("loaded", R"({"success": true})");
        stage.Wait(1);
        EXPECT_FALSE(load.IsDone());
      }
    }
    stage.SlotEngine.Send("loaded", R"({"success": true})");
    // A failed recovery does not fail the load: the game opens in every case.
    EXPECT_EQ(stage.FailureOf(load), nullptr);
    // The start is heard once, even where status 1 comes twice, and also where the first status
    // already ends the recovery.
    EXPECT_THAT(heard, ElementsAre("started", each.Result));
    const auto recoveryPoints = std::ranges::count(each.Statuses, 0);  // the player saves these
    // For 1, 0, 1, 2 the engine hears recoverySaved twice, once for the recovery point and once
    // for the success, and 2 - 1 leaves 1. After a failure nothing is left over.
    EXPECT_EQ(std::ranges::count(stage.SlotEngine.TakeCalls(), "recoverySaved") - recoveryPoints,
              heard.back() == "recovered");
    EXPECT_EQ(analytics->Statuses, each.Logged);
  }
}

// The round's files are gone afterwards, and the game opens even if they cannot be deleted.
TEST(TolvarLoaderTest, AFailedRecoveryUploadsAndDeletesTheRound) {
  for (const bool isDeletable : {true, false}) {
    LoadingStage stage;
    // Switches on the upload, without which the round's files would just be deleted.
    stage.Settings["tolvar"] = JsonObject{{"tolvar_recovery_log_enabled", true}};
    stage.Backend().Answer("POST /api/tolvar_recovery_logs", {.Body = "{}"});
    stage.StartToLobby();
    const std::string file = stage.Platform().Folders->Persistent + "/recovery/reels_42_.json";
    stage.Platform().Files->Write(file, "round");
    // The failing deletion raises an IoException, which the loader logs before it tells its
    // listeners that the recovery is over.
    if (!isDeletable) stage.Platform().Files->Fail(ScriptedFiles::Action::Delete, "reels_42_.json");

    const Task<> load = stage.LoadToEngine();
    stage.SlotEngine.Send("recoveryStatus", R"({"status": -1})");
    stage.SlotEngine.Send("loaded", R"({"success": true})");
    EXPECT_EQ(stage.FailureOf(load), nullptr);
    EXPECT_EQ(stage.Platform().Files->IsFile(file), !isDeletable);
    const auto uploads = stage.Backend().Sent("POST /api/tolvar_recovery_logs");
    // One upload is expected in both cases, so a file that cannot be deleted neither prevents nor
    // repeats it.
    ASSERT_EQ(uploads.size(), 1u);
    EXPECT_THAT(uploads[0].Body, AllOf(HasSubstr("reels"), HasSubstr("round")));
  }
}

}  // namespace
}  // namespace qs::native_slots
