#include "client/core/device/kit/orvkit_engine.h"

#include <thread>

#include "client/core/device/kit/routine_scheduler.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "engine/scene/scene.h"
#include "engine/testing/stage.h"

namespace qs::kit {
namespace {

class OrvKitEngineTest : public testing::Test {
 protected:
  Action Note(const char* word) {
    return [this, word] { _notes += word; };
  }

  std::string _notes;
  Stage _stage;
};

TEST_F(OrvKitEngineTest, RunsOneActionFromAnotherThreadEachFrame) {
  OrvKitEngine& engine = OrvKitEngine::Instance();
  engine.Events.OnStart += Note("start ");
  engine.Events.OnUpdate += [&](float) { _notes += "update "; };
  engine.Events.OnLateUpdate += Note("| ");
  std::thread([&] {
    engine.RunOnMainThread(Note("a "));
    engine.RunOnMainThread([] { throw Exception("the bridge failed"); });
    engine.RunOnMainThread(Note("b "));
  }).join();
  engine.RunOnMainThread(Note("now "));
  _stage.ExpectError("the bridge failed");
  _stage.Step(4);
  EXPECT_EQ(_notes, "now start a update | | b update | update | ");
}

TEST_F(OrvKitEngineTest, IsBoundAsTheKitsLifecycle) {
  GameObject& host = _stage.Engine().GetScene().Create(OrvKitEngine::kHostObjectName);
  app::BindSlot(_stage.Container(), "OrvKitEngine");
  EXPECT_EQ(host.Get<OrvKitEngine>(), &OrvKitEngine::Instance());
  _stage.Container().Get<IEngineLifecycle>().OnPause += [&](bool paused) { _notes += paused ? "away " : "back "; };
  OrvKitEngine::Instance().Events.OnQuit += Note("quit");
  _stage.Step();
  _stage.Engine().Pause(true);
  _stage.Engine().Pause(false);
  _stage.Engine().Quit();
  EXPECT_EQ(_notes, "away back quit");
}

TEST_F(OrvKitEngineTest, SchedulesInGameTimeUntilAborted) {
  IScheduler& scheduler = RoutineScheduler::Instance();
  scheduler.Execute(Note("now "));
  scheduler.Execute(Note("next "), TimeSpan());
  scheduler.Execute(Note("later"), TimeSpan::FromSeconds(2));
  scheduler.Execute(Note("aborted "), TimeSpan::FromSeconds(1))->Abort();
  std::shared_ptr<IAbortHandle> queued;
  std::thread([&] { queued = scheduler.Execute(Note("aborted early "), TimeSpan::FromSeconds(1)); }).join();
  queued->Abort();
  EXPECT_EQ(_notes, "now ");

  _stage.Engine().SetTimeScale(0.5f);
  _stage.Wait(3.9f);
  EXPECT_EQ(_notes, "now next ");
  _stage.Wait(0.2f);
  EXPECT_EQ(_notes, "now next later");
}

}  // namespace
}  // namespace qs::kit
