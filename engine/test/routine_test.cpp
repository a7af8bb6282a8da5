/*
 * Checks when routines and tasks resume and what ends them. Runner's routines write to Log at each
 * stage, and TakeLog returns and clears that text, so every comparison sees only what happened
 * since the last one. Time moves only through Step, whose argument is the length of the frame in
 * seconds.
 */
#include <gtest/gtest.h>

#include <string>

#include "engine/engine.h"
#include "engine/scene/scene.h"
#include "engine/waits.h"

namespace qs {
namespace {

class Runner : public Component {
 public:
  std::string Log;

  Routine Count(int steps) {
    for (int i = 0; i < steps; ++i) {
      Log += std::to_string(i);
      co_yield Wait::NextFrame();
    }
    Log += "!";
  }
  Routine Outer() {
    Log += "(";
    // Count runs up to its first wait inside StartRoutine, so "0" directly follows "(".
    co_yield Wait::ForRoutine(StartRoutine(Count(2)));
    Log += ")";
  }
  Routine Moments() {
    co_yield Wait::EndOfFrame();
    Log += "end ";
    co_yield Wait::ForSeconds(1);
    Log += "game ";
    co_yield Wait::ForRealSeconds(1);
    Log += "real ";
    co_yield Wait::UntilTrue([this] { return Ready; });
    Log += "ready ";
  }
  Routine After(Wait wait) {
    co_yield wait;
    Log += "after ";
  }
  Routine StopItself() {
    co_yield Wait::NextFrame();
    // Stopping does not interrupt the code that is running: "last" is still written, and the
    // routine ends at its next wait.
    StopRoutine(Own);
    Log += "last";
    co_yield Wait::NextFrame();
    Log += "never";
  }

  bool Ready = false;
  RoutineHandle Own;
};

class RoutineTest : public testing::Test {
 protected:
  std::shared_ptr<Engine> _engine = Make<Engine>();
  // Initialized from _engine, which therefore has to be declared first.
  Runner& _runner = _engine->GetScene().Create("runner").Add<Runner>();
  std::string TakeLog() { return std::exchange(_runner.Log, {}); }
};

TEST_F(RoutineTest, TakesItsFirstStepInsideTheCall) {
  const auto routine = _runner.StartRoutine(_runner.Count(2));
  EXPECT_EQ(TakeLog(), "0");
  _engine->Step(0.1f);
  EXPECT_EQ(TakeLog(), "1");
  _engine->Step(0.1f);
  EXPECT_EQ(TakeLog(), "!");
  _runner.StopRoutine(routine);
}

TEST_F(RoutineTest, WaitsForANestedOne) {
  _runner.StartRoutine(_runner.Outer());
  EXPECT_EQ(TakeLog(), "(0");
  _engine->Step(0.1f);
  _engine->Step(0.1f);
  // The outer routine resumes in the same frame in which the nested one ends.
  EXPECT_EQ(TakeLog(), "1!)");
}

TEST_F(RoutineTest, KnowsTheMomentsOfAFrameAndBothTimes) {
  _runner.StartRoutine(_runner.Moments());
  _engine->Step(0.25f);
  EXPECT_EQ(TakeLog(), "end ");
  _engine->SetTimeScale(0);
  // Eight frames are 2 real seconds, but at time scale 0 no game time passes, so the wait for 1
  // second goes on.
  for (int i = 0; i < 8; ++i) _engine->Step(0.25f);
  EXPECT_EQ(TakeLog(), "");
  _engine->SetTimeScale(1);
  for (int i = 0; i < 4; ++i) _engine->Step(0.25f);
  EXPECT_EQ(TakeLog(), "game ");
  _engine->SetTimeScale(0);
  // Four frames of 0.25 make 1 real second, which counts although game time stands still.
  for (int i = 0; i < 4; ++i) _engine->Step(0.25f);
  EXPECT_EQ(TakeLog(), "real ");
  _runner.Ready = true;
  _engine->Step(0.25f);
  EXPECT_EQ(TakeLog(), "ready ");
}

TEST_F(RoutineTest, EndsWithItsHostOrWhenStopped) {
  _runner.StartRoutine(_runner.Count(9));
  _runner.Owner().SetActive(false);
  // Switching the host on again does not revive the routine, so the step below adds nothing after
  // "0".
  _runner.Owner().SetActive(true);
  _engine->Step(0.1f);
  EXPECT_EQ(TakeLog(), "0");
  _runner.Own = _runner.StartRoutine(_runner.StopItself());
  _engine->Step(0.1f);
  _engine->Step(0.1f);
  EXPECT_EQ(TakeLog(), "last");
  _runner.Own = nullptr;
}

// The task keeps a reference to the log, so the log has to outlive it.
Task<> WaitTwice(std::string& log, CancellationToken token) {
  co_await NextFrame();
  log += "frame ";
  co_await EndOfFrame();
  log += "end ";
  co_await Delay(TimeSpan::FromSeconds(1), token);
  log += "never ";
}

TEST_F(RoutineTest, TasksWaitForFramesToo) {
  std::string log;
  CancellationSource source;
  const Task<> task = WaitTwice(log, source.Token());
  _engine->Step(0.1f);
  EXPECT_EQ(log, "frame end ");
  source.Cancel();
  // Cancelling does not finish the task on the spot; the next step does.
  EXPECT_FALSE(task.IsDone());
  _engine->Step(0.1f);
  EXPECT_TRUE(task.IsCancelled());
  EXPECT_EQ(log, "frame end ");
}

TEST_F(RoutineTest, OneThatWaitsForAnotherOfItsHostEndsWithIt) {
  // The inner call runs first and writes "0". Deactivating the host ends both routines, so "after
  // " is not written.
  _runner.StartRoutine(_runner.After(Wait::ForRoutine(_runner.StartRoutine(_runner.Count(9)))));
  _runner.Owner().SetActive(false);
  EXPECT_EQ(TakeLog(), "0");
}

TEST_F(RoutineTest, NoWaitEndsInTheFrameOfTheTapThatBeganIt) {
  std::vector<Task<>> waits;
  _engine->At(Moment::Input) += [&] {
    // The listener runs in every frame, but the waits should begin only in the first.
    if (!waits.empty()) return;
    // Even a delay of zero has to last until the next frame.
    waits = {NextFrame(), Delay(TimeSpan()), RealDelay(TimeSpan())};
    _runner.StartRoutine(_runner.After(Wait::NextFrame()));
    _runner.StartRoutine(_runner.After(Wait::ForSeconds(0.5f)));
  };
  _engine->Step(0.25f);
  for (const Task<>& each : waits) EXPECT_FALSE(each.IsDone());
  EXPECT_EQ(TakeLog(), "");
  _engine->Step(0.25f);
  for (const Task<>& each : waits) EXPECT_TRUE(each.IsDone());
  EXPECT_EQ(TakeLog(), "after ");
  // The frame in which the wait began does not count towards its 0.5 seconds, so it takes the
  // second and third frames, 0.25 each.
  _engine->Step(0.25f);
  EXPECT_EQ(TakeLog(), "after ");
}

}  // namespace
}  // namespace qs
