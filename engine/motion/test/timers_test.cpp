/*
 * Checks when timers fire and how they end. Callbacks log words, and the tests step the engine and
 * take the log, so both the calls and their order are compared. Timers run inside engine steps,
 * never at the moment they are set, and follow game time unless told to use real time.
 */
#include "engine/motion/timers.h"

#include "engine/motion/test/motion_test.h"

namespace qs {
namespace {

class TimersTest : public MotionTest {
 protected:
  Timers& _timers = _engine->Get<Timers>();
};

TEST_F(TimersTest, CallOnceOrInARhythm) {
  _timers.After(0, Say("next"));
  _timers.After(0.5f, Say("once"));
  _timers.Every(0.25f, Say("twice"), 2);
  _timers.Every(0.5f, Say("ever"));
  EXPECT_EQ(TakeLog(), "");
  Step(0.25f);
  // Even a delay of 0 waits for a step.
  EXPECT_EQ(TakeLog(), "next twice ");
  Step(0.25f);
  EXPECT_EQ(TakeLog(), "once twice ever ");
  Step(0.25f, 4);
  EXPECT_EQ(TakeLog(), "ever ever ");
}

TEST_F(TimersTest, WaitForTheNextFrameEvenWithinOne) {
  bool hasBegun = false;
  _engine->At(Moment::Begin) += [&] {
    // Scheduled once, from inside the first frame, so an empty log after that frame shows that the
    // timer was left for the next one.
    if (!std::exchange(hasBegun, true)) _timers.After(0, Say("next"));
  };
  Step(0.1f);
  EXPECT_EQ(TakeLog(), "");
  Step(0.1f);
  EXPECT_EQ(TakeLog(), "next ");
}

TEST_F(TimersTest, ALongFrameSwallowsWhatItMissed) {
  _timers.Every(0.1f, Say("tick"));
  Step(0.25f);
  // The ticks due at 0.1 and 0.2 merge into one. The rhythm keeps its original beat: the next tick
  // is due at 0.3, so it comes at 0.31 and not at 0.28.
  EXPECT_EQ(TakeLog(), "tick ");
  Step(0.03f);
  EXPECT_EQ(TakeLog(), "");
  Step(0.03f);
  EXPECT_EQ(TakeLog(), "tick ");
}

TEST_F(TimersTest, CountGameOrRealTime) {
  _engine->SetTimeScale(0);
  _timers.After(0.1f, Say("game"));
  _timers.After(0.1f, Say("real"), TimerClock::Real);
  Step(0.25f);
  EXPECT_EQ(TakeLog(), "real ");
}

struct Tooltip : Component {
  int Hidden = 0;
  void Hide() { ++Hidden; }
};

TEST_F(TimersTest, AreCancelledInManyWays) {
  Tooltip& tooltip = Create("tooltip").Add<Tooltip>();
  const Timer timer = _timers.After(0.1f, Say("never"));
  EXPECT_TRUE(timer.IsRunning());
  timer.Cancel();
  timer.Cancel();
  EXPECT_FALSE(timer.IsRunning());

  _timers.After(0.1f, {&tooltip, &Tooltip::Hide});
  _timers.After(0.1f, {&tooltip, [this] { Log += "other "; }});
  // A callback built anew from the same target and method matches the scheduled one; the lambda
  // with the same target does not.
  _timers.Cancel({&tooltip, &Tooltip::Hide});
  Step(0.1f);
  EXPECT_EQ(tooltip.Hidden, 0);
  EXPECT_EQ(TakeLog(), "other ");

  _timers.After(0.1f, {&tooltip, &Tooltip::Hide});
  _timers.After(0.1f, Say("kept"));
  // Reaches timers through their callback's target, so the one without a target stays.
  _timers.CancelAllOf(tooltip);
  Step(0.1f);
  EXPECT_EQ(tooltip.Hidden, 0);
  EXPECT_EQ(TakeLog(), "kept ");

  // Declared before the callback, which holds it by reference and cancels the timer while it is
  // firing.
  Timer own;
  own = _timers.Every(0.1f, [&] {
    Log += "self ";
    own.Cancel();
  });
  _timers.After(0.15f, {&tooltip, [this] { Log += "gone "; }});
  Step(0.1f);
  // Happens before the callback due at 0.15, which must end with its target.
  DestroyNow(tooltip.Owner());
  Step(0.1f, 2);
  EXPECT_EQ(TakeLog(), "self ");
}

}  // namespace
}  // namespace qs
