/*
 * Checks how the crash game loads: what it downloads, what it cannot do without, how it fills a
 * short history and how it stops when cancelled. Each test prepares the scripted backend or the
 * stage's data, starts to the lobby and then loads the game. Results are read from the load's
 * failure, the recorded requests and the screens in the scene.
 */
#include "client/features/crash/game/test/crash_game_stage.h"

namespace qs::crash {
namespace {

using testing::Each;
using testing::ElementsAre;
using testing::FloatNear;
using testing::Ge;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

constexpr const char* kHistory = "GET /api/providers/crash_game/crash_history";

TEST(CrashGameLoaderTest, DownloadsTheTableOnlyOnce) {
  CrashGameStage stage;
  stage.OpenGame();
  EXPECT_EQ(stage.Progress.back(), 1);
  EXPECT_TRUE(std::ranges::is_sorted(stage.Progress));
  // Leaves the game, so that the second load goes the whole way again. The table is kept from the
  // first load, while the history is requested anew.
  stage.Get<slots::IUnifiedPlayer>().Destroy().Ignore();
  ASSERT_FALSE(stage.FailureOf(stage.Load()));
  EXPECT_THAT(stage.Backend().Sent(CrashGameStage::kTable), SizeIs(1));
  EXPECT_THAT(stage.Backend().Sent(kHistory), SizeIs(2));
}

TEST(CrashGameLoaderTest, FailsWithoutWhatARoundNeeds) {
  const struct {
    // Each case takes away one thing and expects a message that names it.
    const char* Case;
    std::function<void(CrashGameStage&)> Break;
    const char* Message;
  } cases[] = {
      {"no countdown",
       [](auto& stage) {
         JsonArray metadata = stage.Response["metadata"].Items();
         // Relies on the countdown being the last entry of the stage's metadata.
         metadata.pop_back();
         stage.Response["metadata"] = metadata;
       },
       "crashgame_countdown is not configured, please verify metadata"},
      {"no table", [](auto& stage) { stage.InitData.erase("lobby_components_json"); },
       "Crash game multipler table lobby component not found"},
      {"an empty table", [](auto& stage) { stage.Backend().Answer(CrashGameStage::kTable, {.Body = " "}); },
       "Crash game multipler table was empty"},
      {"no bundle", [](auto& stage) { stage.Bundles->Bundles.clear(); }, "The bundle crashgame cannot be downloaded"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Case);
    CrashGameStage stage;
    // Comes before the start, as part of what it changes is delivered then.
    each.Break(stage);
    stage.StartToLobby();
    EXPECT_THAT(MessageOf(stage.FailureOf(stage.Load())), HasSubstr(each.Message));
    // A failed load must not leave a screen behind.
    EXPECT_THAT(stage.Engine().GetScene().FindAll<RecordingCrashScreen>(), IsEmpty());
  }
}

TEST(CrashGameLoaderTest, DownloadsADamagedTableAgain) {
  CrashGameStage stage;
  // Spoils the first download alone. The second load can succeed only if the damaged table was not
  // kept.
  stage.Backend().AnswerOnce(CrashGameStage::kTable, {.Body = "<html>Sign in to this network</html>"});
  stage.StartToLobby();
  EXPECT_TRUE(stage.FailureOf(stage.Load()));
  const auto failure = stage.FailureOf(stage.Load());
  EXPECT_FALSE(failure) << MessageOf(failure);
}

TEST(CrashGameLoaderTest, FillsAShortHistoryAndRecordsIt) {
  // Two values or none are filled up to 9 and recorded with one request. Ten are enough and are
  // not recorded. An answer without the list counts as a failed read, so nothing is filled in or
  // recorded.
  const struct {
    const char* History;
    std::size_t Shown, Recorded;
  } cases[] = {{R"({"crash_history": [{"value": 2}, {"value": 7.5}]})", 9, 1},
               {R"({"crash_history": []})", 9, 1},
               {R"({"crash_history": [{"value": 2}, {"value": 2}, {"value": 2}, {"value": 2}, {"value": 2},
                    {"value": 2}, {"value": 2}, {"value": 2}, {"value": 2}, {"value": 2}]})",
                10, 0},
               {"{}", 0, 0}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.History);
    CrashGameStage stage;
    stage.Backend().Answer(kHistory, {.Body = each.History});
    stage.StartToLobby();
    ASSERT_FALSE(stage.FailureOf(stage.Load()));
    const auto& shown = stage.Screen().Game->PreviousMultipliers;
    EXPECT_THAT(shown, SizeIs(each.Shown));
    EXPECT_THAT(shown, Each(Ge(1.01f)));  // the table draws 1
    const auto recorded = stage.TakeRequests();
    ASSERT_THAT(recorded, SizeIs(each.Recorded));
    if (each.Recorded > 0) {
      // The record holds the whole list as shown, the backend's own values included.
      EXPECT_THAT(recorded[0]["crash_history"]["user_multipliers"].Items(), SizeIs(shown.size()));
    }
  }
}

TEST(CrashGameLoaderTest, OpensNothingOnceItIsCancelled) {
  CrashGameStage stage;
  stage.StartToLobby();
  // The answer takes 5 seconds and the test cancels after 2, so the load is waiting for the
  // history at that moment. GetCrashHistory swallows the failure of its request, so the load has
  // to notice the cancellation elsewhere.
  stage.Backend().AnswerOnce(kHistory, {.Body = "{}", .Seconds = 5});
  CancellationSource opening;
  const Task<> load = stage.Load(opening.Token());
  stage.Wait(2);
  opening.Cancel();
  EXPECT_TRUE(IsCancellation(stage.FailureOf(load)));
  EXPECT_THAT(stage.Engine().GetScene().FindAll<RecordingCrashScreen>(), IsEmpty());
}

}  // namespace
}  // namespace qs::crash
