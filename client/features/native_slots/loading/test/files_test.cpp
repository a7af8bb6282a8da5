/*
 * Tests the helpers that keep their state in files: saved engine texts, recovery files, unpacked
 * archives, and the trackers and hash storage. The tests work on the files of a stage, where a
 * single action can be made to fail, and judge a helper mainly by what it leaves on disk. The
 * engine and the worker threads are driven by hand, so the order of events is fixed.
 */
#include <gmock/gmock.h>

#include <chrono>
#include <filesystem>

#include "base/thread_pool.h"
#include "client/core/utils/scheduling/main_thread_scheduler.h"
#include "client/features/native_slots/bridge/testing/fake_tolvar_platform.h"
#include "client/features/native_slots/bridge/tolvar_events.h"
#include "client/features/native_slots/loading/impl/recovery_asset_service.h"
#include "client/features/native_slots/loading/impl/tolvar_hash_storage.h"
#include "client/features/native_slots/loading/impl/tolvar_loading_tracker.h"
#include "client/features/native_slots/loading/impl/tolvar_session_tracker.h"
#include "client/features/native_slots/loading/impl/unzipper.h"
#include "client/features/native_slots/loading/persistent_data_handler.h"
#include "client/features/native_slots/loading/test/loading_stage.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_files.h"

namespace qs::native_slots {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(PersistentDataHandlerTest, SavesWhatTheEngineUpdated) {
  Stage stage;
  ScriptedFiles& files = *stage.Platform().Files;
  const std::string game = stage.Platform().Root / "game.dat", global = stage.Platform().Root / "global.dat";
  const auto logger = Make<slots::SlotGameLogger>();
  FakeTolvarPlatform engine;
  const auto events = MakeTolvarEvents(engine, logger, Self(&stage.Canvas().Add<utils::MainThreadScheduler>()));
  const auto handler = Make<PersistentDataHandler>(*events, game, global, logger);
  // Sends one finished round with the same text in both records. The flags alone decide which of
  // the two files should change.
  const auto endRound = [&](bool updatesGame, bool updatesGlobal, const std::string& text) {
    const auto record = [&](bool isUpdated) { return JsonObject{{"persistent_data", text}, {"updated", isUpdated}}; };
    engine.Send("roundEnded", Json(JsonObject{{"persistent_game_data", record(updatesGame)},
                                              {"persistent_global_data", record(updatesGlobal)}})
                                  .ToString());
  };

  // A round without either record has to be accepted and must not create a file.
  engine.Send("roundEnded", "{}");
  endRound(false, true, "first");
  EXPECT_FALSE(files.Exists(game));
  EXPECT_EQ(files.Read(global), "first");
  endRound(true, true, "2");
  // Files are replaced, not extended: "first" gives way to "2", and the two texts together read
  // "22".
  EXPECT_EQ(files.Read(game) + files.Read(global), "22");

  // Just the game's file refuses to be written. It keeps "2", the global file still gets "three",
  // and the error ends in the log instead of leaving the event.
  files.Fail(ScriptedFiles::Action::Write, "game.dat");
  endRound(true, true, "three");
  EXPECT_EQ(files.Read(game), "2");
  EXPECT_EQ(files.Read(global), "three");
  EXPECT_THAT(stage.Platform().Log->Texts(LogKind::Log), Contains(HasSubstr("Error Saving PersistentData: ")));

  // A disposed handler no longer listens, so the late round changes nothing.
  handler->Dispose();
  endRound(true, true, "late");
  EXPECT_EQ(files.Read(game), "2");
}

TEST(RecoveryAssetServiceTest, DeletesTheFilesOfOneGameAndOfOlderEngines) {
  LoadingStage stage;
  stage.StartToLobby();
  ScriptedFiles& files = *stage.Platform().Files;
  const std::string folder = stage.Platform().Root / "files";
  const auto service = stage.Container().Create<RecoveryAssetService>(folder + "/legacy");
  // With these values the service is responsible for legacy/reels_v9.json and reels_42_.json, and
  // for the .retries file beside each of them.
  service->Configure(42, "reels", "v9", folder);
  // The last two names are near misses, one with another game's number and one without the
  // variant. They must survive.
  for (const char* each : {"/legacy/reels_v9.json", "/legacy/reels_v9.json.retries", "/reels_42_.json",
                           "/reels_42_.json.retries", "/reels_43_.json", "/legacy/reels_.json"}) {
    files.Write(folder + each, "round");
  }
  service->ReportRecoveryFailed();
  std::vector<std::string> left;
  for (const auto& each : files.ListFiles(folder, "*", IFiles::Depth::Recursive)) left.push_back(each.Path);
  EXPECT_THAT(left, ElementsAre(folder + "/legacy/reels_.json", folder + "/reels_43_.json"));
  // The stage does not switch on tolvar_recovery_log_enabled, so the files are deleted without an
  // upload.
  EXPECT_TRUE(stage.Backend().Sent("POST /api/tolvar_recovery_logs").empty());

  // A game name that leads out of the folder is refused by Configure itself, before a path made
  // from it can be used.
  EXPECT_THROW(service->Configure(42, "../reels", "", folder), IoException);
}

TEST(UnzipperTest, TheFolderAppearsOnlyWhenItIsComplete) {
  Stage stage;
  ScriptedFiles& files = *stage.Platform().Files;
  const std::string archive = stage.Platform().Root / "reels.zip", target = stage.Platform().Root / "unpacked/reels";
  // The extraction runs on the thread pool. Once the pool is idle, one step of the stage lets the
  // coroutine go on and finish on the main thread.
  const auto unzip = [&] {
    const Task<> task = Make<Unzipper>()->Unzip(archive, target, {}, {});
    task.Ignore();
    ThreadPool::WaitUntilIdle();
    stage.Step();
    return task;
  };
  // The second entry points outside the target, so the archive is refused although its first entry
  // is fine. Neither the target nor the temporary folder may remain.
  files.Write(archive, Packed({{"first", "1"}, {"../second", "2"}}));
  EXPECT_THROW(unzip().Result(), TolvarAssetsUnzipException);
  EXPECT_THAT(files.ListFolders(FolderOf(target)), IsEmpty());

  files.Write(archive, Packed({{"first", "1"}, {"second", "2"}}));
  unzip().Result();
  // The second run finds the target in place and throws its own copy away. One folder with two
  // files is left, and no temporary one beside it.
  unzip().Result();
  EXPECT_THAT(files.ListFolders(FolderOf(target)), ElementsAre(target));
  EXPECT_EQ(files.ListFiles(target).size(), 2u);
}

TEST(TrackersTest, RememberGamesInFiles) {
  Stage stage;
  const std::string folder = stage.Platform().Root / "tracked";

  const TolvarLoadingTracker loadings(folder + "/loadings");
  // Ending a load that was never started must not fail.
  loadings.EndLoading("reels");
  loadings.StartLoading("reels");
  EXPECT_TRUE(loadings.HasUnfinishedLoading("reels"));
  EXPECT_FALSE(loadings.HasUnfinishedLoading("other"));
  loadings.EndLoading("reels");
  EXPECT_FALSE(loadings.HasUnfinishedLoading("reels"));

  TolvarSessionTracker sessions(folder + "/sessions");
  sessions.MaxUnzippedGames = 2;
  // Files written within one test could have nearly the same time, so their times are set back by
  // hand. Each is changed after its own StartNewSession, which would otherwise overwrite it.
  for (const auto& [game, hoursAgo] : {std::pair("oldest", 2), std::pair("older", 1)}) {
    sessions.StartNewSession(game);
    std::filesystem::last_write_time(folder + "/sessions/" + game,
                                     std::filesystem::file_time_type::clock::now() - std::chrono::hours(hoursAgo));
  }
  // Three files exist for a limit of 2. The new one and the one from an hour ago stay, and the one
  // from two hours ago goes.
  EXPECT_THAT(sessions.StartNewSession("reels"), ElementsAre("reels", "older"));
  EXPECT_FALSE(stage.Platform().Files->Exists(folder + "/sessions/oldest"));

  const TolvarHashStorage hashes;
  // The folder does not exist, so the write is skipped silently and the read finds nothing.
  hashes.WriteHash(folder + "/missing", "1a");
  EXPECT_EQ(hashes.ReadHash(folder + "/missing"), std::nullopt);
  // This folder exists by now, because the trackers above wrote into folders below it.
  hashes.WriteHash(folder, "1a");
  EXPECT_EQ(hashes.ReadHash(folder), "1a");
}

}  // namespace
}  // namespace qs::native_slots
