/*
 * Drives clocks, timers, delayed tasks and lifecycles frame by frame and checks when they call
 * back. Callbacks leave letters in Said, and Take returns those collected since the last Take, so
 * one string shows both the number and the order of calls. A Step advances a quarter of a second,
 * hence a delay of 0.5 seconds takes two.
 */
#include <gtest/gtest.h>

#include <string>

#include "base/completion_source.h"
#include "client/core/utils/lifecycle/lifecycle_factory.h"
#include "client/core/utils/task_actions.h"
#include "client/core/utils/test/frame_test.h"
#include "client/core/utils/timing/time.h"
#include "client/core/utils/timing/time_extensions.h"
#include "client/core/utils/timing/timer.h"
#include "client/core/utils/timing/update_timer.h"

namespace qs::utils {
namespace {

TEST(Time, ContinuesFromTheServersTime) {
  DateTime device(2026, 3, 1, 12, 0, 0, DateTimeKind::Utc);
  Time time([&] { return device; });
  EXPECT_EQ(time.Now(), device);

  const auto zone = time.GetUtcOffset();
  time.Resync(device + TimeSpan::FromHours(1));
  // A Resync replaces the earlier offset instead of adding to it, so the result is three hours
  // ahead, not four.
  time.Resync(device + TimeSpan::FromHours(3));
  device = device + TimeSpan::FromSeconds(5);
  EXPECT_EQ(time.Now(), device + TimeSpan::FromHours(3));
  EXPECT_EQ(time.Now().Kind(), DateTimeKind::Utc);
  EXPECT_EQ(time.GetUtcOffset(), zone);
}

TEST(Time, UndoesWhatTheUserChangedOnTheDevice) {
  DateTime device = Time::StartTime();
  Time time([&] { return device; });
  device = device + TimeSpan::FromDays(2);  // one minute passed; the user changed the clock by the rest
  // The correction is one minute less two days. Added to the changed clock, it gives the start
  // plus one minute.
  time.SyncDeviceElapsedTime(TimeSpan::FromMinutes(1));
  EXPECT_EQ(time.Now(), Time::StartTime() + TimeSpan::FromMinutes(1));
}

TEST(Time, RemainingTimeIsNeverNegative) {
  const DateTime now = DateTime::FromUnixSeconds(1'000);
  EXPECT_EQ(GetRemainingTime(now + TimeSpan(1), now), TimeSpan(1));
  EXPECT_EQ(GetRemainingTime(now, now + TimeSpan(1)), TimeSpan());
  EXPECT_EQ(GetRemainingTime(1'060, now), TimeSpan::FromMinutes(1));
  EXPECT_EQ(GetRemainingTime(900, now), TimeSpan());
}

using TimingTest = FrameTest;

TEST_F(TimingTest, TimersCountTheirCalls) {
  RoutineRunner runner(_host);
  SetTimeout(_host, Say("a"), 0);
  SetTimeout(runner, Say("b"), 0.5f);
  SetInterval(_host, Say("c"), 0.25f, 2);
  // A negative interval and count give a single call in the next frame, not an endless timer.
  SetInterval(_host, Say("d"), -1, -1);
  EXPECT_EQ(Take(), "");
  Step();
  EXPECT_EQ(Take(), "acd");
  Step();
  EXPECT_EQ(Take(), "bc");
  Step(5);
  EXPECT_EQ(Take(), "");
}

TEST_F(TimingTest, ATimerWithoutCountAndIntervalCallsAtOnce) {
  // With neither interval nor count, the call happens inside CreateRepeatingTimer. With an
  // interval of 0.25 it comes once, a frame later.
  const auto timer = Timer::CreateRepeatingTimer(_host, Say("a"), 0, 0);
  EXPECT_EQ(Take(), "a");
  timer->Destroy();
  Timer::CreateRepeatingTimer(_host, Say("b"), 0.25f, 0);
  EXPECT_EQ(Take(), "");
  Step(3);
  EXPECT_EQ(Take(), "b");
}

TEST_F(TimingTest, TimersRunUntilTheyAreDestroyedOrLoseTheirHost) {
  std::shared_ptr<ITimer> timer;
  // The callback destroys its own timer, so the variable is declared first and captured by
  // reference. It is set before the first call, which waits for a frame.
  timer = SetInterval(_host, {[&] {
                        Said += "a";
                        if (Said.size() == 3) timer->Destroy();
                      }},
                      0);
  Step(6);
  EXPECT_EQ(Take(), "aaa");
  timer->Destroy();

  RoutineRunner runner(_host);
  timer = SetInterval(runner, Say("b"), 0);
  Step();
  // The host is lost only when the next frame ends, so one more call still arrives.
  Destroy(_host.Owner());
  Step(2);
  EXPECT_EQ(Take(), "bb");
  timer->Destroy();
  SetTimeout(runner, Say("c"), 0)->Destroy();
}

TEST_F(TimingTest, AnUpdateTimerCallsEachFrame) {
  UpdateTimer timer(_host, Say("a"));
  timer.Start();
  EXPECT_EQ(Take(), "");
  Step(2);
  timer.Stop();
  Step(2);
  EXPECT_EQ(Take(), "aa");
  timer.Start();
  Step();
  EXPECT_EQ(Take(), "a");
}

class TaskActionsTest : public TimingTest {
 protected:
  // The event outlives the fixture and the listener captures this, so the listener must be removed
  // here.
  ~TaskActionsTest() override { UnobservedTaskFailures() -= _listener; }

  CancellationSource _source;
  std::string _reported;
  const Callback<std::exception_ptr> _listener = [this](std::exception_ptr failure) {
    _reported += MessageOf(failure);
  };
  // Subscribes during construction through the comma operator. It must stay below _listener, since
  // members are initialized in the order of declaration.
  const bool _isListening = (UnobservedTaskFailures() += _listener, true);
};

TEST_F(TaskActionsTest, DelayedActionsFollowRealTime) {
  const auto half = TimeSpan::FromSeconds(0.5);
  TaskActions::Delayed(Say("a"), half, {});
  TaskActions::Delayed(Say("b"), half, _source.Token());
  TaskActions::Delayed([] { throw IoException("lost"); }, half, {});
  EXPECT_THROW(TaskActions::Delayed(Say("c"), -half, {}), ArgumentOutOfRangeException);
  _source.Cancel();
  // Game time stands still, yet the delay of two frames runs out, because it counts real time.
  _engine->SetTimeScale(0);
  Step();
  EXPECT_EQ(Take(), "");
  Step();
  EXPECT_EQ(Take(), "a");
  EXPECT_EQ(_reported, "lost");
}

TEST_F(TaskActionsTest, PeriodicActionsFollowGameTimeUntilOneFails) {
  const auto quarter = TimeSpan::FromSeconds(0.25);
  TaskActions::Periodic(Say("a"), quarter, false, _source.Token());
  // With true, the first call is put off to a later frame and comes even while game time stands
  // still. The calls after it wait for game time, as those of "a" do.
  TaskActions::Periodic(Say("b"), quarter, true, _source.Token());
  TaskActions::Periodic([] { throw IoException("lost"); }, quarter, false, {});
  // A cancellation ends its task silently. The failure above is reported once, as the failing
  // action is not repeated.
  TaskActions::Periodic([] { throw OperationCancelledException(); }, quarter, false, {});
  EXPECT_EQ(Take(), "a");
  EXPECT_EQ(_reported, "lost");
  _engine->SetTimeScale(0);
  Step(3);
  EXPECT_EQ(Take(), "b");
  _engine->SetTimeScale(1);
  Step();
  EXPECT_EQ(Take(), "ab");
  _source.Cancel();
  Step(3);
  EXPECT_EQ(Take(), "");
  EXPECT_EQ(_reported, "lost");
}

TEST_F(TaskActionsTest, ASlowActionDelaysTheNextCall) {
  CompletionSource<> slow;
  const auto call = [&](CancellationToken) {
    Said += "a";
    return slow.GetTask();
  };
  // The task returned by the first call stays open, so no second call starts although the interval
  // is zero.
  TaskActions::Periodic(call, TimeSpan(), false, _source.Token());
  Step(3);
  EXPECT_EQ(Take(), "a");
  slow.TrySetResult();
  EXPECT_EQ(Take(), "");
  Step(2);
  EXPECT_EQ(Take(), "aa");
  // Ends the loop while the locals captured by the callback still exist.
  _source.Cancel();
  Step();
}

// A lifecycle on a clock that moves with the frames.
class LifecycleTest : public TimingTest {
 protected:
  LifecycleTest() {
    // The clock gains the same quarter second per frame whatever the time scale is.
    _engine->At(Moment::Begin) += [this] { _now = _now + TimeSpan::FromSeconds(0.25); };
  }

  std::shared_ptr<IMutableLifecycle> Open(double start, double end) {
    _start = _now + TimeSpan::FromSeconds(start);
    _end = _now + TimeSpan::FromSeconds(end);
    Container container;
    container.Instance<ITime>(Make<Time>([this] { return _now; }));
    const auto lifecycle =
        container.Create<LifecycleFactory>()->CreateMutable([this] { return _start; }, [this] { return _end; });
    // The listeners join after creation, so the first state leaves no digit. Later changes add
    // theirs: 1 is pending, 2 running, 4 ended.
    lifecycle->StateChanged += [this](LifecycleState state) { Said += std::to_string(static_cast<int>(state)); };
    lifecycle->Completed += Say("!");
    return lifecycle;
  }

  DateTime _now{2026, 3, 1};
  DateTime _start;
  DateTime _end;
};

TEST_F(LifecycleTest, RunsFromItsStartToItsEnd) {
  const auto lifecycle = Open(1, 3);
  EXPECT_EQ(lifecycle->State(), LifecycleState::Pending);
  EXPECT_TRUE(lifecycle->IsPending());
  EXPECT_EQ(lifecycle->PercentRunningTime(), 0);
  Step(4);
  EXPECT_EQ(Take(), "2");
  Step(4);
  EXPECT_TRUE(lifecycle->IsInProgress());
  // One of the two running seconds has passed. The share is 0 before the start but not capped
  // after the end: at four seconds it is 1.5.
  EXPECT_EQ(lifecycle->PercentRunningTime(), 0.5f);
  Step(4);
  EXPECT_EQ(Take(), "4!");
  EXPECT_TRUE(lifecycle->IsCompleted());
  Step(4);
  EXPECT_EQ(lifecycle->PercentRunningTime(), 1.5f);
  lifecycle->RefreshState(LifecycleState::Unknown);
  EXPECT_EQ(Take(), "0");
  EXPECT_FALSE(lifecycle->IsCompleted());
}

TEST_F(LifecycleTest, ItsChangesFollowTheTimeScale) {
  const auto lifecycle = Open(1, 9);
  _engine->SetTimeScale(0.5f);
  Step(4);
  // The clock has reached the start, but the pending change counts scaled time and needs eight
  // frames for its one second.
  EXPECT_TRUE(lifecycle->IsInProgress());
  EXPECT_EQ(lifecycle->State(), LifecycleState::Pending);
  Step(4);
  EXPECT_EQ(Take(), "2");
}

TEST_F(LifecycleTest, TheServerMayMoveItsTimes) {
  const auto lifecycle = Open(-2, -1);
  EXPECT_EQ(lifecycle->State(), LifecycleState::Ended);
  EXPECT_EQ(Take(), "");
  _start = _now + TimeSpan::FromSeconds(0.25);
  _end = _now + TimeSpan::FromSeconds(0.75);
  lifecycle->Init();
  Step();
  EXPECT_EQ(Take(), "12");
  // After Dispose the end passes unnoticed, and the state stays at running.
  lifecycle->Dispose();
  Step(4);
  EXPECT_EQ(Take(), "");
  EXPECT_EQ(lifecycle->State(), LifecycleState::Running);
}

TEST_F(LifecycleTest, NeedsAClockAndBothTimes) {
  const auto now = [this] { return _now; };
  try {
    Make<Lifecycle>(Make<Time>(now), now, nullptr);
    FAIL();
  } catch (const ArgumentException& failure) {
    EXPECT_NE(failure.Message().find("getEndTime"), std::string::npos);
  }
}

}  // namespace
}  // namespace qs::utils
