/*
 * Runs whole loads in the client against a fake script game and a scripted backend. A test sets up
 * the stage, brings the client to the lobby, starts a load and then plays the game's part by
 * sending events such as "loaded" or "error". The outcome is read from the load's task, the files
 * in the cache, the requests that were sent and the calls that the game received. Several tests
 * end with another load, to show that the one before left nothing that blocks it.
 */
#include <algorithm>

#include "client/core/network/web_request_exceptions.h"
#include "client/features/script_rendering/bridge/pellacor_connection.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/button_deck/game_status_manager.h"
#include "client/features/script_slots/loading/impl/pellacor_loading_exception.h"
#include "client/features/script_slots/loading/test/loading_stage.h"
#include "client/features/slots/player/slot_bottom_bar_state.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/view_definitions.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"

namespace qs::script_slots {
namespace {

using testing::ElementsAre;
using testing::FloatNear;
using testing::HasSubstr;
using testing::StartsWith;

// Counts requests to the game's own host, so the manifest and the archives count, but the event
// log does not.
std::size_t Downloads(LoadingStage& stage) { return stage.Backend().Sent("GET https://games.test/*").size(); }

TEST(PellacorLoaderTest, DownloadsTheFilesAndCreatesTheGame) {
  LoadingStage stage;
  stage.AddFile("main.tessaline");
  stage.AddFile("bonus.tessaline");
  stage.StartToLobby();

  const Task<> load = stage.LoadToGame();
  // By the time the game is created, the archives are unpacked under the names of their contents,
  // next to the manifest.
  EXPECT_THAT(stage.GameFiles(),
              ElementsAre("android/bonus.tessaline", "android/main.tessaline", "tessaline_manifest.json"));
  // The loader has done 0.2 + 0.5 = 0.7 of its work here. Its part of the whole bar is the last
  // 0.8, so the bar stands at 0.2 + 0.8 * 0.7 = 0.76.
  EXPECT_THAT(stage.Progress.back(), FloatNear(0.2f + 0.8f * 0.7f, 1e-5f));
  EXPECT_TRUE(std::ranges::is_sorted(stage.Progress));
  stage.ScriptGame->Send("loading", R"({"percentage": 50})");
  // Half of the game's own 0.3 is added: 0.7 + 0.15 = 0.85, which puts the bar at 0.88.
  EXPECT_THAT(stage.Progress.back(), FloatNear(0.2f + 0.8f * 0.85f, 1e-5f));
  // An error that is not fatal must not end the load, and neither must a long silence after it.
  stage.ScriptGame->Send("error", R"({"code": 17, "message": "slow", "fatal": false})");
  stage.Wait(60);
  EXPECT_FALSE(load.IsDone());
  stage.ScriptGame->Send("loaded", R"({"success": true})");
  EXPECT_EQ(stage.FailureOf(load), nullptr);
  stage.Wait(1);
  EXPECT_THAT(stage.Backend().Sent("POST /api/events/log").back().Body, HasSubstr("wrapper_loading_completed"));

  // One manifest and two archives. The second load asks for none of them, not even the manifest.
  EXPECT_EQ(Downloads(stage), 3u);
  stage.OpenGame();
  EXPECT_EQ(Downloads(stage), 3u) << "the files are there already";
}

TEST(PellacorLoaderTest, OpensAndClosesAGameOfTheLobby) {
  LoadingStage stage;
  stage.AddGame(JsonObject{
      {"provider_data",
       JsonObject{
           {"game_id", 42}, {"internal_name", "reels"}, {"provider", "pellacor"}, {"display_mode", "landscape"}}}});
  stage.StartToLobby();
  auto& loader = stage.Get<slots::ISlotGameLoader>();
  loader.OpenGame(42);
  stage.WaitUntil([&] { return stage.IsCreated(); }, 60);
  stage.ScriptGame->Send("loaded", R"({"success": true})");
  stage.WaitForView(*views::ViewDefinitions::Game);
  // The order is part of the check: the balance goes out before the game is created and once more
  // afterwards. Taking the calls also empties the list for the count below.
  EXPECT_THAT(stage.ScriptGame->TakeCalls(),
              ElementsAre("updateBalance [0]", StartsWith("createGame"), "updateBalance [0]", "setMuted [false]"));
  loader.ExitGame();
  stage.WaitForLobby();
  stage.Wait(2);
  EXPECT_EQ(std::ranges::count(stage.ScriptGame->TakeCalls(), "destroyGame"), 1);
}

// Each case breaks one thing, expects the load to fail with a telling message and no unpacked
// files, and then loads again on the same stage.
TEST(PellacorLoaderTest, AFailedLoadCanBeRepeated) {
  const struct {
    const char* Name;
    std::function<void(LoadingStage&)> Break;
    const char* Message;
  } cases[] = {
      {"no address", [](LoadingStage& stage) { stage.Response.erase("pellacor_provider"); }, "no address"},
      {"missing manifest",
       [](LoadingStage& stage) {
         // Spoils a single answer, so the second load gets the intact one from the stage.
         stage.Backend().AnswerOnce(std::string("GET ") + LoadingStage::kFiles + "*.json", {.Status = 404});
       },
       "404"},
      {"damaged manifest",
       [](LoadingStage& stage) {
         stage.ExpectError("JsonException");
         stage.Backend().AnswerOnce(std::string("GET ") + LoadingStage::kFiles + "*.json", {.Body = "<html>"});
       },
       "manifest"},
      {"damaged archive",
       [](LoadingStage& stage) {
         stage.Backend().AnswerOnce(std::string("GET ") + LoadingStage::kFiles + "*.zip", {.Body = "damaged"});
       },
       "unpack"},
      {"escaping archive",
       [](LoadingStage& stage) {
         // The entry's path climbs out of the folder for the unpacked files, which must end the
         // load.
         stage.Backend().AnswerOnce(std::string("GET ") + LoadingStage::kFiles + "*.zip",
                                    {.Body = Packed({{"../../x", "x"}})});
       },
       "x"},
      {"no buttons", [](LoadingStage& stage) { stage.Response["requires_app_bottom_bar"] = true; },
       "Slot requires bottom bar, but no GameStatusManager found"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Name);
    LoadingStage stage;
    stage.AddFile("main.tessaline");
    // Copied before Break, which can remove or add members, so that the second load gets the
    // intact response.
    const JsonObject response = stage.Response;
    stage.StartToLobby();
    each.Break(stage);
    const Task<> load = stage.Load();
    // A broken download ends the load before there is a game, but missing buttons are noticed only
    // after the game has loaded. So the wait accepts either, and the "loaded" event below lets the
    // last case go on to its failure.
    stage.WaitUntil([&] { return load.IsDone() || stage.IsCreated(); });
    stage.ScriptGame->Send("loaded", R"({"success": true})");
    const auto failure = stage.FailureOf(load);
    ASSERT_NE(failure, nullptr);
    EXPECT_THAT(MessageOf(failure), HasSubstr(each.Message));
    // Only the unpacked files have to be gone; a manifest may stay.
    EXPECT_THAT(stage.GameFiles(), testing::Not(testing::Contains(StartsWith("android"))));

    stage.Response = response;
    stage.OpenGame();
  }
}

TEST(PellacorLoaderTest, TheGameTellsWhyItCannotLoad) {
  // A bare "success": false gives no reason, so code 0 and a general text are expected. The code
  // and message of a fatal error must come through unchanged.
  const struct {
    const char* Event;
    const char* Payload;
    int Code;
    const char* Message;
  } cases[] = {
      {"loaded", R"({"success": false})", 0, "Unable to load the game."},
      {"error", R"({"code": 4002, "message": "no server", "fatal": true})", 4002, "no server"},
  };
  for (const auto& each : cases) {
    LoadingStage stage;
    stage.StartToLobby();
    const Task<> load = stage.LoadToGame();
    stage.ScriptGame->Send(each.Event, each.Payload);
    const auto failure = stage.FailureOf(load);
    const auto* reason = As<PellacorLoadingException>(failure);
    ASSERT_TRUE(reason) << each.Event;
    EXPECT_EQ(reason->Code(), each.Code);
    EXPECT_EQ(reason->Message(), each.Message);
  }
}

// Cancels after 0, 1, 2 and more frames, until a run gets as far as a created game. That way the
// cancellation falls into each stage of the load in turn.
TEST(PellacorLoaderTest, ALoadCanBeCancelledInAnyFrame) {
  LoadingStage stage;
  stage.AddFile("a");
  // Takes longer to arrive than "a", so that some runs are cancelled between the two archives.
  stage.AddFile("b", {.Body = Packed({{"b", "b"}}), .Frames = 2});
  stage.StartToLobby();
  bool isCreated = false;
  for (int frames = 0; !isCreated; ++frames) {
    SCOPED_TRACE(frames);
    CancellationSource source;
    const Task<> load = stage.Load(source.Token());
    stage.Step(frames);
    // Makes sure that there is still a load to cancel.
    ASSERT_FALSE(load.IsDone());
    isCreated = stage.IsCreated();
    source.Cancel();
    EXPECT_TRUE(IsCancellation(stage.FailureOf(load)));
    // The bool counts as 0 or 1: a created game must be destroyed exactly once, and without a game
    // there must be no such call.
    EXPECT_EQ(std::ranges::count(stage.ScriptGame->TakeCalls(), "destroyGame"), isCreated);
    EXPECT_THAT(stage.GameFiles(), testing::Not(testing::Contains(StartsWith("android"))));
  }
  stage.OpenGame();
}

TEST(PellacorLoaderTest, ReportsARecoveryThatMayOutliveTheLoad) {
  LoadingStage stage;
  stage.StartToLobby();
  std::vector<std::string> heard;
  auto& loader = stage.Get<slots::IUnifiedGameLoader>();
  loader.RecoveryStarted += [&] { heard.emplace_back("started"); };
  loader.RecoveryFinished += [&](const slots::RecoveryResult& result) {
    // A success must come without this exception and a failure with it.
    EXPECT_EQ(As<PellacorRecoveryException>(result.Exception) == nullptr, result.IsSuccessful);
    heard.emplace_back(result.IsSuccessful ? "recovered" : "failed");
  };
  const Task<> load = stage.LoadToGame();
  stage.ScriptGame->Send("recoveryStarted");
  stage.ScriptGame->Send("loaded", R"({"success": true})");
  EXPECT_EQ(stage.FailureOf(load), nullptr);
  // The load is over, but the recovery is still open.
  EXPECT_THAT(heard, ElementsAre("started"));
  // Four events lead to three reports. The fatal error counts as a failed recovery, a success can
  // still follow it, and the last two events together add just one more failure.
  stage.ScriptGame->Send("error", R"({"code": 17, "message": "lost", "fatal": true})");
  stage.ScriptGame->Send("recoveryEnded", R"({"success": true})");
  stage.ScriptGame->Send("recoveryEnded", R"({"success": false})");
  stage.ScriptGame->Send("error", R"({"code": 17, "message": "lost", "fatal": true})");
  EXPECT_THAT(heard, ElementsAre("started", "failed", "recovered", "failed"));
}

// During a recovery a fatal error is held back, because the game may still load. If "loaded"
// follows, the load succeeds; if not, it ends later with the message of that error.
TEST(PellacorLoaderTest, AFatalErrorInARecoveryEndsOnlyALoadThatDoesNotGoOn) {
  LoadingStage stage;
  stage.StartToLobby();
  for (const bool goesOn : {true, false}) {
    const Task<> load = stage.LoadToGame();
    stage.ScriptGame->Send("recoveryStarted");
    stage.ScriptGame->Send("error", R"({"code": 17, "message": "page lost", "fatal": true})");
    stage.Wait(5);
    EXPECT_FALSE(load.IsDone());
    if (goesOn) stage.ScriptGame->Send("loaded", R"({"success": true})");
    const auto failure = stage.FailureOf(load);
    // An empty text stands for a load without a failure.
    EXPECT_EQ(failure ? MessageOf(failure) : "", goesOn ? "" : "page lost");
  }
}

TEST(PellacorLoaderTest, ConnectsTheBottomBar) {
  LoadingStage stage;
  stage.Response["requires_app_bottom_bar"] = true;
  stage.StartToLobby();
  // The loader finds the buttons by this tag once the game has loaded, so the object must be in
  // the scene before then.
  GameObject& layer = stage.Engine().GetScene().Create("layer");
  layer.SetTag(script_rendering::TessalineNativeFactory::kRootTag);
  // Sent before the bar is connected: the bar must take over a bet that the manager already knows.
  layer.Add<script_rendering::GameStatusManager>().HandleGameStatusUpdate(
      Json::Parse(R"({"type": "MeterEvent", "data": {"name": "TotalBetMeter", "targetValue": 500}})"));
  stage.OpenGame();
  const auto bar = stage.Get<slots::IUnifiedPlayer>().TryGetSlotBottomBar();
  ASSERT_TRUE(bar);
  EXPECT_EQ(bar->CurrentBetText.Value(), 500);
}

}  // namespace
}  // namespace qs::script_slots
