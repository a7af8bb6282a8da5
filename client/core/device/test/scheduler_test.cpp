/*
 * Checks when submitted work runs: at once on the main thread, or in a later engine step if it
 * comes from the scheduler's own work or from another thread. Work adds to a shared list of lines
 * and Step advances a frame, so the order of the lines is the order of execution. Further tests
 * cover failures, batches that tie several routines to one promise, and the life of the singleton
 * object behind the scheduler.
 */
#include "client/core/device/scheduler.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "client/core/device/kernwell_singleton.h"
#include "client/core/utils/scheduling/deferred_call.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"

namespace qs::device {
namespace {

using testing::ElementsAre;
using Lines = std::vector<std::string>;

class SchedulerTest : public testing::Test {
 protected:
  // The text is copied into the action, which may run frames later, but the fixture itself must
  // outlive it.
  Action Note(const std::string& line) {
    return [this, line] { lines.push_back(line); };
  }
  void Step() { engine->Step(0.01f); }

  FakePlatform platform;
  std::shared_ptr<Engine> engine = Make<Engine>();
  // Declared after the engine because the singleton behind it needs a running one.
  Scheduler& scheduler = Scheduler::Instance();
  Lines lines;
};

// Takes the name by value, since the routine lives on after the call. There is no yield after the
// last line, so three steps end in the third run, not a fourth.
Routine Count(Lines& lines, std::string name, int steps) {
  for (int i = 1; i <= steps; ++i) {
    lines.push_back(name + std::to_string(i));
    if (i < steps) co_yield Wait::NextFrame();
  }
}

// Throw(0) fails on its first run and Throw(1) a frame later. The co_yield makes this a coroutine
// even if the loop body never runs.
Routine Throw(int frames) {
  for (int i = 0; i < frames; ++i) co_yield Wait::NextFrame();
  throw InvalidOperationException("broken");
}

Routine Submit(Scheduler& scheduler, Action action) {
  scheduler.SubmitAction(std::move(action));
  co_return;
}

TEST_F(SchedulerTest, RunsAtOnceUnlessItsOwnWorkSubmits) {
  scheduler.SubmitAction(nullptr);
  // Only the outer action runs at once. In the next step waiting routines go first, then actions
  // in the order of submission, and innermost still runs in that step although it was queued
  // during it.
  scheduler.SubmitAction([&] {
    scheduler.SubmitAction([&] {
      lines.push_back("inner");
      scheduler.SubmitAction(Note("innermost"));
    });
    scheduler.SubmitRoutine(Count(lines, "routine", 2));
    lines.push_back("outer");
  });
  scheduler.SubmitRoutine(Submit(scheduler, Note("from a routine")));
  EXPECT_THAT(lines, ElementsAre("outer"));
  Step();
  EXPECT_THAT(lines, ElementsAre("outer", "routine1", "inner", "from a routine", "innermost"));
  Step();
  EXPECT_EQ(lines.back(), "routine2");
}

TEST_F(SchedulerTest, BringsWorkOfOtherThreadsToTheMainOne) {
  // Joined before anything is checked, so both submissions are complete and the list is not shared
  // between running threads.
  std::thread([&] {
    EXPECT_FALSE(scheduler.IsMainThread());
    scheduler.SubmitAction([&] {
      EXPECT_TRUE(scheduler.IsMainThread());
      lines.push_back("action");
    });
    scheduler.SubmitRoutine(Count(lines, "routine", 1));
  }).join();
  EXPECT_TRUE(lines.empty());
  Step();
  EXPECT_THAT(lines, ElementsAre("routine1", "action"));
}

TEST_F(SchedulerTest, LeavesAFrameToOthersWhenWorkNeverEnds) {
  int runs = 0;
  std::function<void()> again = [&] {
    ++runs;
    scheduler.SubmitAction([&] { again(); });
  };
  scheduler.SubmitAction([&] { again(); });
  Step();
  // One run happens at once, then each step allows ten more before it leaves the frame: 11 after
  // the first step and 21 after the second.
  EXPECT_EQ(runs, 1 + 10);
  Step();
  EXPECT_EQ(runs, 1 + 20);
}

TEST_F(SchedulerTest, GoesOnBehindAnActionThatFails) {
  // Work that runs at once throws to its caller. Queued work has no caller left, so its failure
  // goes to the engine's Failed event.
  EXPECT_THROW(scheduler.SubmitAction([] { throw InvalidOperationException("at once"); }), InvalidOperationException);
  engine->Failed() += [&](std::exception_ptr failure) { lines.push_back(MessageOf(failure)); };
  scheduler.SubmitAction([&] {
    scheduler.SubmitAction([] { throw InvalidOperationException("later"); });
    scheduler.SubmitAction(Note("behind"));
  });
  Step();
  // The failure ends this step's work, but the action behind it stays queued for the next one.
  EXPECT_THAT(lines, ElementsAre("later"));
  Step();
  EXPECT_THAT(lines, ElementsAre("later", "behind"));
}

// An initializer list offers its elements only as copies, so the routines are moved in one by one.
std::vector<Routine> Routines(Routine first, Routine second) {
  std::vector<Routine> routines;
  routines.push_back(std::move(first));
  routines.push_back(std::move(second));
  return routines;
}

TEST_F(SchedulerTest, FulfilsABatchWhenAllHaveEnded) {
  EXPECT_EQ(scheduler.SubmitRoutines({})->State(), PromiseState::Fulfilled);
  EXPECT_EQ(scheduler.SubmitRoutines(Routines(Count(lines, "a", 1), Count(lines, "b", 1)))->State(),
            PromiseState::Fulfilled);

  // The first run happens on submission, so b ends in the first step and a in the second; the
  // batch waits for the slower one.
  const auto batch = scheduler.SubmitRoutines(Routines(Count(lines, "a", 3), Count(lines, "b", 2)));
  Step();
  EXPECT_EQ(batch->State(), PromiseState::Pending);
  Step();
  EXPECT_EQ(batch->State(), PromiseState::Fulfilled);
}

TEST_F(SchedulerTest, FailsABatchWhenOneOfItFailed) {
  // With 0 the routine fails during submission, with 1 in a later step. Either way the batch
  // reports it only after b has finished.
  for (const int frames : {0, 1}) {
    const auto batch = scheduler.SubmitRoutines(Routines(Throw(frames), Count(lines, "b", 3)));
    batch->Fail([&](std::exception_ptr failure) { lines.push_back(MessageOf(failure)); });
    for (int i = 0; i < 3; ++i) Step();
    EXPECT_THAT(lines, ElementsAre("b1", "b2", "b3", "broken"));
    lines.clear();
  }
}

TEST_F(SchedulerTest, RefusesToMisuseABatch) {
  const auto messageOf = [](auto call) {
    try {
      call();
    } catch (const InvalidOperationException& failure) {
      return failure.Message();
    }
    return std::string("none");
  };
  const auto batch = Make<RoutineBatch>();
  EXPECT_EQ(messageOf([&] { batch->End(); }), "Not in transaction");
  batch->Begin();
  EXPECT_EQ(messageOf([&] { batch->Begin(); }), "Double call");
  // Ending a batch without routines resolves it, which is why it accepts none afterwards.
  batch->End();
  EXPECT_EQ(messageOf([&] { scheduler.SubmitRoutine(Count(lines, "a", 1), batch); }), "Already resolved");
}

TEST_F(SchedulerTest, TellsTheGamesTimeToDeferredCalls) {
  utils::ActiveAppDeferredCall call(TimeSpan::FromMilliseconds(50), Note("due"), true);
  // The call is due after 50 ms: 41 ms are too few, and the next step brings the total to 61.
  engine->Step(0.041f);
  EXPECT_TRUE(lines.empty());
  engine->Step(0.02f);
  EXPECT_THAT(lines, ElementsAre("due"));
}

TEST_F(SchedulerTest, ExistsOnceAndAgainWhenItsObjectWasDestroyed) {
  EXPECT_EQ(&Scheduler::Instance(), &scheduler);
  EXPECT_EQ(scheduler.Name(), "KernwellInternal");
  // The singleton object outlives the scene's unloading.
  engine->GetScene().Unload();
  EXPECT_EQ(&Scheduler::Instance(), &scheduler);

  const auto make = [] { return std::make_shared<int>(1); };
  const auto number = KernwellSingleton::GetOrAddSingletonObject<int>(make);
  // The factory would make a new pointer, so equality shows that it was not used again.
  EXPECT_EQ(KernwellSingleton::GetOrAddSingletonObject<int>(make), number);

  // Takes the scheduler and the stored number with it. The fixture's reference is dead from here
  // on, so Instance must be asked again.
  DestroyNow(*KernwellSingleton::SingletonSceneObject());
  Scheduler::Instance().SubmitAction(Note("anew"));
  EXPECT_THAT(lines, ElementsAre("anew"));
  EXPECT_EQ(KernwellSingleton::GetOrAddSingletonObject<int>(nullptr), nullptr);

  engine.reset();
  EXPECT_FALSE(KernwellSingleton::RuntimeCheck());
  EXPECT_EQ(KernwellSingleton::SingletonSceneObject(), nullptr);
}

}  // namespace
}  // namespace qs::device
