/*
 * Tests the ways to run code later: on the main thread, from routines, in routine groups and as
 * deferred calls on the game clock or on real time. Time in frames moves only when a test steps
 * the engine, and the game clock only when a test ticks it. The tests of real timers wait on
 * latches instead, because those actions run on other threads. Words appended to one string show
 * what ran and in which order.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <latch>
#include <string>
#include <thread>

#include "base/main_thread.h"
#include "client/core/device/testing/test_scheduler.h"
#include "client/core/utils/scheduling/deferred_call_factory.h"
#include "client/core/utils/scheduling/group_routine_scheduler.h"
#include "client/core/utils/scheduling/main_thread_scheduler.h"
#include "client/core/utils/scheduling/orvkit_deferred_call.h"
#include "client/core/utils/scheduling/scheduler.h"
#include "client/core/utils/test/frame_test.h"
#include "client/core/utils/testing/test_routine_scheduler.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"

namespace qs::utils {
namespace {

// Adds a fake platform to the frame fixture and cleans up the main thread's state after each test.
class SchedulingTest : public FrameTest {
 protected:
  // The main thread's state outlives the fixture, while callbacks posted to it point into the
  // fixture. It is cleared here, before the members they use are destroyed.
  ~SchedulingTest() override { MainThread::Clear(); }

  FakePlatform _platform;
};

TEST_F(SchedulingTest, OtherThreadsScheduleForTheNextFrame) {
  auto& scheduler = _host.Owner().Add<MainThreadScheduler>();
  const auto schedule = [&] {
    scheduler.Schedule(Say("a"));
    // Schedules from within a scheduled action. By then it is on the main thread, so "b" runs at
    // once and comes before "c".
    scheduler.Schedule([&] {
      scheduler.Schedule(Say("b"));
      Said += "c";
    });
  };
  std::thread(schedule).join();
  EXPECT_EQ(Take(), "");
  Step();
  EXPECT_EQ(Take(), "abc");
  schedule();
  EXPECT_EQ(Take(), "abc");
  // The actions are queued, but the scheduler is destroyed before the next frame, so they must not
  // run.
  std::thread(schedule).join();
  DestroyNow(_host.Owner());
  Step();
  EXPECT_EQ(Take(), "");
}

TEST_F(SchedulingTest, ARunnerCallsBackOnce) {
  RoutineRunner runner(_host);
  _engine->At(Moment::Render) += Say("|");
  runner.AfterFrame(Say("a"));
  runner.NextFrame(Say("b"));
  runner.AfterSeconds(0, Say("c"));
  const auto stopped = runner.AfterSeconds(0.5f, Say("d"));
  EXPECT_EQ(Take(), "");
  // In the first frame "b" and "c" run before rendering and "a" after it. A wait of 0 seconds thus
  // still means the next frame and not at once.
  Step();
  // "d" would be due after 0.5 seconds, in the second frame, and is stopped before that.
  runner.StopRoutine(stopped);
  Step(3);
  EXPECT_EQ(Take(), "bc|a|||");
  DestroyNow(_host.Owner());
  // With its host destroyed, the runner starts nothing and returns null.
  EXPECT_EQ(runner.NextFrame(Say("e")), nullptr);
}

// Says 0, 1 and 2 with a second between them and no wait after the last, so the routine ends as
// soon as it has said 2. The string is held by reference and must outlive the routine.
Routine SayThrice(std::string& said) {
  for (int i = 0; i < 3; ++i) {
    said += std::to_string(i);
    if (i < 2) co_yield Wait::ForSeconds(1);
  }
}

TEST_F(SchedulingTest, ATestStepsRoutinesByHand) {
  TestRoutineScheduler scheduler;
  scheduler.StartRoutine(SayThrice(Said));
  EXPECT_TRUE(scheduler.RoutinesRunning());
  // Starts the second routine from a callback, so WaitAll must also pick up work that is added
  // while it runs.
  scheduler.NextFrame({[&] { scheduler.StartRoutine(SayThrice(Said)); }});
  Routine all = scheduler.WaitAll();
  int passes = 1;
  while (all.Step()) ++passes;
  EXPECT_EQ(Take(), "012012");
  // The first three Step calls return true and the fourth false. No engine frame is stepped, so
  // the waits of a second pass without any time.
  EXPECT_EQ(passes, 4);
}

// Fakes the main thread and the game clock for the device services.
class FakeScheduler final : public Object, public IScheduler {
 public:
  bool IsMainThread() const override { return MainThread::IsCurrent(); }
  // Drops the routine without running it.
  void SubmitRoutine(Routine) override {}
  void SubmitAction(Action action) override { MainThread::Post(std::move(action)); }
};

class DeferredCallTest : public SchedulingTest {
 protected:
  // Registers the scheduler for all deferred calls by plain pointer; the fixture keeps ownership
  // and may destroy it early.
  DeferredCallTest() { BaseDeferredCall::Initialise(Scheduler.get()); }

  // Runs fixed steps of the game clock.
  void Tick(int steps) {
    while (steps-- > 0) Scheduler->GameClock(0.02f);
  }

  std::shared_ptr<FakeScheduler> Scheduler = Make<FakeScheduler>();
  DeferredCallFactory Factory;
};

TEST_F(DeferredCallTest, WithoutDelayItRunsAtOnceOnItsThread) {
  EXPECT_TRUE(Factory.Execute({}, Say("a"), false, true));
  EXPECT_EQ(Take(), "a");
  // The third argument selects the game clock and the fourth the main thread. From another thread
  // the call is accepted at once but runs only in the next frame.
  std::thread([&] { EXPECT_TRUE(Factory.Execute({}, Say("b"), false, true)); }).join();
  EXPECT_EQ(Take(), "");
  Step();
  EXPECT_EQ(Take(), "b");
  // Without the main thread flag, the action runs on the calling thread before Execute returns, so
  // no frame is needed.
  std::thread([&] { Factory.Execute({}, Say("c"), false, false); }).join();
  EXPECT_EQ(Take(), "c");
  // An exception from an action that runs at once doesn't reach the caller; the factory returns
  // null instead.
  EXPECT_EQ(Factory.Execute({}, [] { throw IoException("lost"); }, false, true), nullptr);
}

TEST_F(DeferredCallTest, KeepsItselfUntilItHasRun) {
  // Only a weak pointer is kept, so the call itself must stay alive until it has run. Ticks are 20
  // milliseconds: two make 40, short of the 50, and the third passes it.
  std::weak_ptr<IDeferredCall> call = Factory.Execute(TimeSpan::FromMilliseconds(50), Say("a"), true, true);
  Tick(2);
  EXPECT_EQ(Take(), "");
  EXPECT_FALSE(call.expired());
  Tick(1);
  EXPECT_EQ(Take(), "a");
  EXPECT_TRUE(call.expired());
  Tick(5);
  EXPECT_EQ(Take(), "");
  // A finished call must also leave the clock, or it would be called on each later tick.
  EXPECT_TRUE(Scheduler->GameClock.IsEmpty());

  std::latch ran(1);
  Factory.Execute(TimeSpan::FromMilliseconds(5), [&] { ran.count_down(); }, false, false);
  // Nobody holds this call either. If it were lost, the wait would never end and the test would
  // hang.
  ran.wait();
}

TEST_F(DeferredCallTest, NeedsTheSchedulerForMainThreadAndGameClock) {
  // Without its scheduler, a call that needs the main thread or the game clock is refused, while
  // one that needs neither still runs.
  Scheduler.reset();
  EXPECT_EQ(Factory.Execute({}, Say("a"), false, true), nullptr);
  EXPECT_EQ(Factory.Execute({}, Say("a"), true, false), nullptr);
  EXPECT_TRUE(Factory.Execute({}, Say("b"), false, false));
  EXPECT_EQ(Take(), "b");
  // Made directly, the call throws where the factory returns null.
  EXPECT_THROW(Make<SystemDeferredCall>(TimeSpan(), Say("a"), true), InvalidOperationException);
}

TEST_F(DeferredCallTest, AnAbortedCallCanCountAgain) {
  const auto span = TimeSpan::FromMilliseconds(40);
  const auto call = Make<ActiveAppDeferredCall>(span, Say("a"), true);
  call->Abort();
  EXPECT_TRUE(call->IsAborted());
  Tick(1);
  // Reset counts the 40 milliseconds from the start. If the tick before it still counted, the next
  // two would already run the action.
  call->Reset();
  Tick(2);
  EXPECT_EQ(Take(), "");
  Tick(1);
  EXPECT_EQ(Take(), "a");
  EXPECT_TRUE(call->IsComplete());
  // A call that has completed stays so: resetting it doesn't run the action again.
  call->Reset();
  Tick(5);
  EXPECT_EQ(Take(), "");

  std::shared_ptr<std::latch> ran;
  std::shared_ptr<SystemDeferredCall> real;
  // On a busy machine the time may be up before the next line runs.
  for (int tries = 0; tries < 100 && !(real && real->IsAborted()); ++tries) {
    // Each try has its own latch, held by its action too, so a call that was not aborted in time
    // can't touch the latch of a later try.
    ran = std::make_shared<std::latch>(1);
    real = Make<SystemDeferredCall>(TimeSpan::FromMilliseconds(5), [ran] { ran->count_down(); }, false);
    real->Abort();
  }
  ASSERT_TRUE(real->IsAborted());
  std::latch later(1);
  // Waits 20 milliseconds, well past the 5 of the aborted call, before checking that its action
  // did not run.
  ThreadPool::RunLater(TimeSpan::FromMilliseconds(20), [&] { later.count_down(); });
  later.wait();
  EXPECT_FALSE(ran->try_wait());
  real->Reset();
  ran->wait();
  EXPECT_TRUE(real->IsComplete());
}

TEST_F(DeferredCallTest, RefusesTimesThatNoTimerTakes) {
  EXPECT_EQ(Factory.Execute(TimeSpan::FromSeconds(-1), Say("a"), false, false), nullptr);
  // The limit lies between 49 and 50 days: a time beyond it is refused with null, and one below it
  // is accepted.
  EXPECT_EQ(Factory.Execute(TimeSpan::FromDays(50), Say("a"), false, false), nullptr);
  const auto late = Make<SystemDeferredCall>(TimeSpan::FromDays(49), Say("a"), false);
  EXPECT_FALSE(late->IsComplete());
}

class GroupsTest : public SchedulingTest {
 protected:
  // Says a dot in each frame until stopped, so the dots per frame show how many groups are still
  // running.
  Routine Endless() {
    while (true) {
      Said += ".";
      co_yield Wait::NextFrame();
    }
  }
  // Fetched once the base fixture has made the engine and its scene, since the scheduler is a
  // component on an object.
  GroupRoutineScheduler& Groups = GroupRoutineScheduler::Instance();
};

TEST_F(GroupsTest, RunInTheirOwnObjects) {
  Groups.RunRoutine(SayThrice(Said), RoutineGroupType::Download, Say("("), Say(")"));
  // The start callback and the first part of the routine both run within the call, before any
  // frame.
  EXPECT_EQ(Take(), "(0");
  // Eight frames of a quarter second are the two seconds that the routine waits, and the end
  // callback follows the last word directly.
  Step(8);
  EXPECT_EQ(Take(), "12)");
  const auto stopped = Groups.RunRoutine(SayThrice(Said), RoutineGroupType::Download, nullptr, Say(")"));
  ASSERT_EQ(Groups.Owner().ChildCount(), 1);
  EXPECT_EQ(Groups.Owner().Child(0).Name(), "Download");
  // A stopped routine doesn't call its end callback: eight more frames add neither words nor the
  // closing bracket.
  Groups.StopRoutine(stopped, RoutineGroupType::Download);
  Step(8);
  EXPECT_EQ(Take(), "0");
  DestroyNow(Groups.Owner().Child(0));
  // A group whose object has been destroyed takes no new routines and returns null.
  EXPECT_EQ(Groups.RunRoutine(Endless(), RoutineGroupType::Download), nullptr);
}

TEST_F(GroupsTest, StopAfterThoseTheyDependOn) {
  Groups.AddDependency(RoutineGroupType::AppGroup, RoutineGroupType::LobbyGroup);
  // Adding the same dependency twice must make no difference, and the one removed below must leave
  // Download running when AppGroup stops.
  Groups.AddDependency(RoutineGroupType::AppGroup, RoutineGroupType::LobbyGroup);
  Groups.AddDependency(RoutineGroupType::AppGroup, RoutineGroupType::Download);
  Groups.RemoveDependency(RoutineGroupType::AppGroup, RoutineGroupType::Download);
  for (const auto group : {RoutineGroupType::AppGroup, RoutineGroupType::LobbyGroup, RoutineGroupType::Download}) {
    Groups.RunRoutine(Endless(), group);
  }
  EXPECT_EQ(Take(), "...");
  Groups.StopAllRoutineGroup(RoutineGroupType::AppGroup, 2, Say("!"));
  // The callback waits for the end of this frame, one more frame, and two more frame ends.
  Step(2);
  // One dot per frame instead of three: AppGroup and LobbyGroup have stopped, and only Download
  // goes on.
  EXPECT_EQ(Take(), "..");
  Step(1);
  EXPECT_EQ(Take(), ".!");
}

TEST_F(GroupsTest, WaitForSecondsAndTheEndOfTheFrame) {
  Groups.StartRoutine(GroupRoutineScheduler::WaitingSeconds(0, Say("a")));
  Groups.StartRoutine(GroupRoutineScheduler::WaitingSeconds(0.5f, Say("b")));
  _engine->At(Moment::Render) += Say("|");
  Step(3);
  // Both callbacks come after the rendering of their frame: no wait ends in the first frame, and
  // half a second ends in the second.
  EXPECT_EQ(Take(), "|a|b|");
}

TEST_F(SchedulingTest, AKitsSchedulerRunsACallThatNobodyHolds) {
  const auto scheduler = std::make_shared<kit::TestScheduler>();
  OrvKitDeferredCallFactory factory(scheduler);
  // The returned call is not kept, so the scheduler alone has to keep it alive until its time has
  // come.
  EXPECT_TRUE(factory.Execute(TimeSpan::FromSeconds(1), Say("a"), true, true));
  const OrvkitDeferredCall held(*scheduler, TimeSpan::FromSeconds(2), Say("b"));
  scheduler->Advance(TimeSpan::FromSeconds(1));
  EXPECT_EQ(Take(), "a");
  EXPECT_FALSE(held.IsComplete());
  scheduler->Advance(TimeSpan::FromSeconds(1));
  EXPECT_EQ(Take(), "b");
  EXPECT_TRUE(held.IsComplete());

  const auto start = testing::MatchesRegex("==>> Start executing action at: [0-9]+");
  const auto end = testing::MatchesRegex("==>> End executing action at: [0-9]+, time taken: -?[0-9]+");
  // Both start lines come before the first end line, although the actions run a second apart. The
  // start line is thus written when a call is set up and not when its action runs.
  EXPECT_THAT(_platform.Log->Texts(LogKind::Log), testing::ElementsAre(start, start, end, end));
  // An action that throws at once yields no call, and the exception stays inside the factory.
  EXPECT_FALSE(factory.Execute({}, [] { throw Exception("at once"); }, false, false));
}

}  // namespace
}  // namespace qs::utils
