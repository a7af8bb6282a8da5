/*
 * Checks single tweens and sequences of them, stepped by hand with their effects kept in Value and
 * Log. A tween changes nothing when it is created; the engine's steps, Seek or Complete move it,
 * and its handle turns false once it has ended. Sequences run their parts on one timeline, in
 * order even within a single long frame. Many tests hold callbacks to exact words, since kill,
 * seek and complete differ in which callbacks they fire.
 */
#include <limits>

#include "engine/motion/sequence.h"
#include "engine/motion/test/motion_test.h"
#include "engine/motion/value_tween.h"

namespace qs {
namespace {

class TweenTest : public MotionTest {
 protected:
  // A linear tween of Value from 0 to 10.
  Tween Run(float seconds) {
    return TweenValue(0.0f, 10.0f, seconds, [this](float value) { Value = value; }).SetEase(Easing::Linear);
  }

  // -1 lies outside the tween's range and shows that nothing has been written yet.
  float Value = -1;
};

TEST_F(TweenTest, RunsThroughItsCallbacks) {
  const Tween tween = Run(1)
                          .SetDelay(0.4f)
                          .OnStart(Say("start"))
                          .OnUpdate(Say("update"))
                          .OnStepComplete(Say("step"))
                          .OnComplete(Say("done"));
  Step(0.25f);
  EXPECT_EQ(TakeLog(), "");
  EXPECT_EQ(Value, -1);
  Step(0.25f);  // the time left over after the delay is applied
  EXPECT_EQ(TakeLog(), "start update ");
  EXPECT_FLOAT_EQ(Value, 1);
  EXPECT_FLOAT_EQ(tween.ElapsedShare(), 0.1f);
  EXPECT_TRUE(tween);
  // The tween is at 0.1 and gains 0.93, so the third step passes its end and the value stops at
  // exactly 10.
  Step(0.31f, 3);
  EXPECT_EQ(TakeLog(), "update update update step done ");
  EXPECT_EQ(Value, 10);
  EXPECT_FALSE(tween);
}

TEST_F(TweenTest, EasesOutUnlessToldOtherwise) {
  TweenValue(0.0f, 1.0f, 1, [this](float value) { Value = value; });
  Step(0.25f);
  // The default pace is OutQuad: 1 - 0.75² = 0.4375.
  EXPECT_FLOAT_EQ(Value, 0.4375f);
  // A curve may leave the range from 0 to 1: at a quarter it gives 1.5. The first tween still runs
  // and writes Value too, but the later one writes after it.
  TweenValue(0.0f, 1.0f, 1, [this](float value) { Value = value; }).SetEase(Curve::Line({{0, 1}, {1, 3}}));
  Step(0.25f);
  EXPECT_FLOAT_EQ(Value, 1.5f);
}

TEST_F(TweenTest, StartsInTheFrameThatBeganIt) {
  bool hasBegun = false;
  _engine->At(Moment::Update) += [&] {
    // The handler runs in both frames, but the tweens may be created only once.
    if (std::exchange(hasBegun, true)) return;
    Run(1);
    // Without a duration the tween skips to its end value, yet still waits for the engine rather
    // than writing at creation.
    TweenValue(1, 5, 0, [this](int value) { Log += std::to_string(value) + " "; }).OnComplete(Say("done"));
    EXPECT_EQ(TakeLog(), "");
  };
  Step(0.25f);
  EXPECT_EQ(Value, 0);  // this frame's time passed before the tween was created
  EXPECT_EQ(TakeLog(), "5 done ");
  Step(0.25f);
  EXPECT_FLOAT_EQ(Value, 2.5f);
}

TEST_F(TweenTest, RepeatsInThreeWays) {
  struct Case {
    LoopType Type;
    float Expected[6];  // every 0.75 of a pass
  };
  // After 1.5 passes Restart and Yoyo are both at 5, one rising and one falling, while Incremental
  // adds the 10 of the finished pass and shows 15. The last three samples lie at or past the end,
  // where the value rests.
  const Case kCases[] = {
      {LoopType::Restart, {7.5f, 5, 2.5f, 10, 10, 10}},
      {LoopType::Yoyo, {7.5f, 5, 2.5f, 10, 10, 10}},
      {LoopType::Incremental, {7.5f, 15, 22.5f, 30, 30, 30}},
  };
  for (const Case& each : kCases) {
    Run(1).SetLoops(3, each.Type).OnStepComplete(Say("step")).OnComplete(Say("done"));
    for (const float expected : each.Expected) {
      Step(0.25f, 3);
      EXPECT_FLOAT_EQ(Value, expected);
    }
    EXPECT_EQ(TakeLog(), "step step step done ");
  }
}

TEST_F(TweenTest, CatchesUpWithALongFrame) {
  Run(0.1f).SetLoops(2, LoopType::Yoyo).OnStepComplete(Say("step")).OnComplete(Say("done"));
  // One frame of 0.3 covers both passes of 0.1, and each reports its step. The second pass runs
  // backwards, so the tween ends at 0.
  Step(0.3f);
  EXPECT_EQ(TakeLog(), "step step done ");
  EXPECT_EQ(Value, 0);
  const Tween endless = Run(0.1f).SetLoops(-1).OnStepComplete(Say("step"));
  Step(0.25f);
  EXPECT_EQ(TakeLog(), "step step ");
  // Two passes are done and the third is halfway.
  EXPECT_FLOAT_EQ(Value, 5);
  endless.Kill(true);  // an endless tween cannot complete
  EXPECT_EQ(TakeLog(), "");
  EXPECT_FALSE(endless);
}

TEST_F(TweenTest, FollowsTheTimeScaleOrNot) {
  _engine->SetTimeScale(0);
  float real = 0;
  Run(1);
  TweenValue(0.0f, 1.0f, 1, [&](float value) { real = value; }).SetEase(Easing::Linear).IgnoreTimeScale();
  DelayedCall(0.5f, Say("game"));
  DelayedCall(0.5f, Say("real")).IgnoreTimeScale();
  Step(0.25f, 2);
  EXPECT_EQ(Value, 0);
  EXPECT_FLOAT_EQ(real, 0.5f);
  EXPECT_EQ(TakeLog(), "real ");
}

TEST_F(TweenTest, EndsWithOrWithoutCompleting) {
  const Tween killed = Run(1).OnComplete(Say("killed"));
  Step(0.25f);
  killed.Kill();
  // The tween has already ended, so asking it to complete does nothing.
  killed.Kill(true);
  Step(0.25f);
  EXPECT_FLOAT_EQ(Value, 2.5f);
  EXPECT_EQ(TakeLog(), "");

  const Tween completed = Run(1).SetDelay(9).OnStepComplete(Say("step")).OnComplete(Say("done"));
  // Completes at once, without waiting for the delay of 9 or for a step of the engine.
  completed.Complete();
  EXPECT_EQ(Value, 10);
  EXPECT_EQ(TakeLog(), "step done ");
  Step(0.25f);
  EXPECT_EQ(TakeLog(), "");

  // Completion goes to the end of the last pass, which for an even number of Yoyo passes is the
  // start value.
  Run(1).SetLoops(2, LoopType::Yoyo).Complete();
  EXPECT_EQ(Value, 0);
}

TEST_F(TweenTest, IsKilledByTargetByIdOrWithAllOthers) {
  GameObject& panel = Create("panel");
  const Tween byTarget = Run(1).SetTarget(panel).OnComplete(Say("target"));
  const Tween byPlace = Run(1).SetTarget(panel.Rect()).OnComplete(Say("place"));
  const Tween byId = Run(1).SetId("glow").OnComplete(Say("id"));
  const Tween other = Run(1).OnComplete(Say("other"));
  // Killing by object also reaches a tween whose target is the object's rectangle. The flag makes
  // both complete, so their callbacks run.
  EXPECT_EQ(Tween::KillAllOf(panel, true), 2);
  EXPECT_EQ(TakeLog(), "target place ");
  EXPECT_EQ(Tween::KillAllWithId("glow"), 1);
  EXPECT_FALSE(byId);
  EXPECT_TRUE(other);
  EXPECT_EQ(Tween::KillAll(), 1);
  EXPECT_FALSE(other);
  EXPECT_EQ(TakeLog(), "");
}

class Gauge : public Component {
 public:
  float Level() const { return _level; }
  void SetLevel(float level) { _level = level; }

 private:
  float _level = 2;
};

TEST_F(TweenTest, EndsSilentlyWithItsTarget) {
  Gauge& gauge = Create("gauge").Add<Gauge>();
  // Neither tween calls SetTarget: the component passed in, or the one bound in the callback, ties
  // it to the gauge's life.
  const Tween byProperty = TweenProperty(gauge, &Gauge::Level, &Gauge::SetLevel, 4, 1).OnComplete(Say("property"));
  const Tween byCallback = TweenValue(0.0f, 1.0f, 1, {&gauge, &Gauge::SetLevel}).OnComplete(Say("callback"));
  Step(0.25f);
  EXPECT_TRUE(byProperty && byCallback);
  DestroyNow(gauge.Owner());
  // Long enough for both to have finished, so the empty log shows that they ended without
  // completing.
  Step(2);
  EXPECT_FALSE(byProperty || byCallback);
  EXPECT_EQ(TakeLog(), "");
}

TEST_F(TweenTest, TakesAPropertyFromWhereItStands) {
  Gauge& gauge = Create("gauge").Add<Gauge>();
  TweenProperty(gauge, &Gauge::Level, &Gauge::SetLevel, 4, 1).SetDelay(1).SetRelative().SetEase(Easing::Linear);
  Step(0.25f);
  // Changed during the delay: the start is read when the delay ends, so the relative tween runs
  // from 10 to 14 and not from 2 to 6.
  gauge.SetLevel(10);
  Step(0.25f, 5);
  EXPECT_FLOAT_EQ(gauge.Level(), 12);
  Step(0.25f, 2);
  EXPECT_EQ(gauge.Level(), 14);

  // With SetSpeedBased the 20 is units per second, so the way from 14 to 4 takes half a second.
  const Tween fast = TweenProperty(gauge, &Gauge::Level, &Gauge::SetLevel, 4, 20).SetSpeedBased();
  Step(0.25f);
  EXPECT_TRUE(fast);
  Step(0.25f);
  EXPECT_FALSE(fast);
  EXPECT_EQ(gauge.Level(), 4);
}

TEST_F(TweenTest, CountsBigNumbersExactly) {
  struct Case {
    std::int64_t From, To, AtHalf;
  };
  constexpr std::int64_t kMost = std::numeric_limits<std::int64_t>::max();
  // The second case starts at 2^53 + 1, which a double cannot hold, so the numbers must not pass
  // through one whole. The first shows 4.5 as 4, and the third expects 2^62 halfway and the
  // largest value exactly at the end.
  const Case kCases[] = {
      {0, 9, 4}, {9'007'199'254'740'993, 9'007'199'254'740'997, 9'007'199'254'740'995}, {0, kMost, kMost / 2 + 1}};
  for (const Case& each : kCases) {
    std::int64_t shown = 0;
    TweenValue(each.From, each.To, 1, [&](std::int64_t value) { shown = value; }).SetEase(Easing::Linear);
    Step(0.25f, 2);
    EXPECT_EQ(shown, each.AtHalf);
    Step(0.25f, 2);
    EXPECT_EQ(shown, each.To);
  }
}

TEST_F(TweenTest, MayBeChangedByItsOwnCallbacks) {
  // The callbacks hold this handle by reference, so they see whichever tween it names when they
  // run.
  Tween tween;
  tween = Run(1).OnUpdate([&] {
    Log += "update ";
    tween.Kill();
  });
  Step(0.25f, 2);
  EXPECT_EQ(TakeLog(), "update ");

  tween = Run(0.25f).OnComplete([&] {
    // The handle has already ended when OnComplete runs, so the kill has no effect and the handle
    // is free for a new tween.
    EXPECT_FALSE(tween);
    tween.Kill(true);
    tween = Run(0.25f).OnComplete(Say("second"));
  });
  Step(0.25f);
  EXPECT_TRUE(tween);
  Step(0.25f);
  EXPECT_EQ(TakeLog(), "second ");

  tween = Run(0.25f).SetLoops(3).OnComplete(Say("done"));
  tween.OnStepComplete([&] {
    Log += "step ";
    tween.Complete();
  });
  Step(0.25f);
  // Completing from within the first step skips the two passes left with a single further step.
  // The Complete call made in that step must not start over.
  EXPECT_EQ(TakeLog(), "step step done ");

  // Ends the second tween while the engine is still working through the tweens of this frame.
  Run(1).OnUpdate([] { Tween::KillAll(); });
  Run(1);
  Step(0.25f, 2);
  EXPECT_EQ(Tween::KillAll(), 0);
}

TEST_F(TweenTest, GoesOnWhenACallbackThrows) {
  Run(0.5f).OnUpdate([] { throw IoException("broken"); }).OnComplete(Say("done"));
  Step(0.25f, 2);
  // A throwing callback is reported in each frame but does not stop the tween. Taking the failures
  // also keeps the fixture's destructor from failing the test.
  EXPECT_EQ(TakeFailures(), "broken;broken;");
  EXPECT_EQ(TakeLog(), "done ");
  const Tween bad = TweenValue(0.0f, 1.0f, 1, [](float) { throw IoException("unset"); });
  Step(0.25f, 2);
  // A throwing setter ends the tween, so it fails only once.
  EXPECT_EQ(TakeFailures(), "unset;");
  EXPECT_FALSE(bad);
}

TEST_F(TweenTest, PausesAndSeeks) {
  const Tween tween = Run(1).SetLoops(2, LoopType::Yoyo).OnStepComplete(Say("step"));
  tween.Pause();
  Step(0.25f);
  EXPECT_EQ(Value, -1);
  // 1.25 lies a quarter into the backward pass, hence 7.5. Seeking works while paused and crosses
  // the pass boundary without reporting a step.
  tween.Seek(1.25f);
  EXPECT_FLOAT_EQ(Value, 7.5f);
  tween.Seek(0.5f);
  EXPECT_FLOAT_EQ(Value, 5);
  EXPECT_EQ(TakeLog(), "");
  tween.Play();
  // Playing goes on from the sought 0.5, so two steps reach the end of the first pass.
  Step(0.25f, 2);
  EXPECT_EQ(TakeLog(), "step ");
}

TEST_F(TweenTest, NoneIsHarmless) {
  const Tween none;
  // A handle without a tween accepts the whole chain and ignores it, so callers need not test it
  // first.
  none.SetEase(Easing::Linear).SetLoops(2).OnComplete(Say("never")).Kill(true);
  none.Seek(1);
  EXPECT_FALSE(none);
  EXPECT_TRUE(none.ToTask().IsDone());
}

// Logs when it is destroyed, which shows that a waiting coroutine's locals are released even if it
// never resumes. The string must outlive the coroutine.
struct AtEnd {
  std::string& Log;
  ~AtEnd() { Log += "left "; }
};

// The tween and token are taken by value because the coroutine outlives the call; only the log is
// a reference.
Task<> Await(Tween tween, CancellationToken token, std::string& log) {
  const AtEnd guard{log};
  co_await tween.ToTask(std::move(token));
  log += "resumed ";
}

TEST_F(TweenTest, CanBeAwaited) {
  const Task<> completed = Await(Run(0.5f), {}, Log);
  Step(0.25f, 2);
  EXPECT_EQ(TakeLog(), "resumed left ");

  CancellationSource source;
  const Tween cancelled = Run(1);
  const Task<> task = Await(cancelled, source.Token(), Log);
  Step(0.25f);
  // Cancelling kills the tween and ends the task inside this call: the value stays at 2.5 and the
  // code after the wait is not reached.
  source.Cancel();
  EXPECT_TRUE(task.IsCancelled());
  EXPECT_FALSE(cancelled);
  Step(0.25f);
  EXPECT_FLOAT_EQ(Value, 2.5f);
  EXPECT_EQ(TakeLog(), "left ");
  // A token cancelled beforehand gives a cancelled task and kills the tween at once, so none is
  // left to count.
  EXPECT_TRUE(Run(1).ToTask(source.Token()).IsCancelled());
  EXPECT_EQ(Tween::KillAll(), 0);

  CancellationSource late;
  const Tween killed = Run(1);
  Spawn(Await(killed, late.Token(), Log));
  // Killing the tween also ends whoever awaits it, so the later cancellation finds nothing to do.
  killed.Kill();
  EXPECT_EQ(TakeLog(), "left ");
  late.Cancel();
  EXPECT_EQ(TakeLog(), "");
}

class SequenceTest : public TweenTest {
 protected:
  // Reads its start through the getter when its turn comes, so a part goes on from where the
  // previous one left Value.
  Tween Move(float to, float seconds) {
    return TweenTo([this] { return Value; }, [this](float value) { Value = value; }, to, seconds)
        .SetEase(Easing::Linear);
  }
};

TEST_F(SequenceTest, RunsItsPartsAfterAndBesideEachOther) {
  Value = 0;
  float beside = 0;
  // The joined tween starts with the move but lasts 2 seconds. The interval follows the longer of
  // the two, so "back" comes at 2.5, and the last move runs from 3 to 4 after its own delay.
  Sequence::Create()
      .AppendCallback(Say("begin"))
      .Append(Move(10, 1).OnComplete(Say("moved")))
      .Join(TweenValue(0.0f, 1.0f, 2, [&](float value) { beside = value; }).SetEase(Easing::Linear))
      .Insert(0.5f, DelayedCall(0, Say("half")))
      .AppendInterval(0.5f)
      .AppendCallback(Say("back"))
      .Append(Move(0, 1).SetDelay(0.5f))
      .OnComplete(Say("done"));
  Step(0.25f, 2);
  EXPECT_EQ(TakeLog(), "begin half ");
  EXPECT_FLOAT_EQ(Value, 5);
  EXPECT_FLOAT_EQ(beside, 0.25f);
  Step(0.25f, 8);
  EXPECT_EQ(TakeLog(), "moved back ");
  EXPECT_EQ(Value, 10);
  EXPECT_EQ(beside, 1);
  Step(0.25f, 4);
  EXPECT_FLOAT_EQ(Value, 5);
  Step(0.25f, 2);
  EXPECT_EQ(TakeLog(), "done ");
  EXPECT_EQ(Value, 0);
  EXPECT_EQ(Tween::KillAll(), 0);
}

TEST_F(SequenceTest, KeepsTheOrderInOneLongFrame) {
  Value = 0;
  float seen = -1;
  Sequence::Create()
      .Append(Move(10, 0.05f))
      .AppendCallback([&] { seen = Value; })
      .Append(Move(3, 0))
      .Append(Move(5, 0.1f).SetRelative().OnStart(Say("last")))
      .OnComplete(Say("done"));
  // All parts fit into this frame, yet the callback must see 10, before the jump to 3. The
  // relative move then starts from 3 and ends at 8.
  Step(0.3f);
  EXPECT_EQ(seen, 10);
  EXPECT_EQ(Value, 8);
  EXPECT_EQ(TakeLog(), "last done ");
}

TEST_F(SequenceTest, BeginsEachPassFromItsStart) {
  // The expected value is taken a quarter second into the second pass: Restart is halfway from 0
  // to 10, Yoyo is on its way back from 20, and Incremental adds 5 to the 20 reached.
  for (const auto& [type, expected] :
       {std::pair(LoopType::Restart, 5.0f), {LoopType::Yoyo, 15}, {LoopType::Incremental, 25}}) {
    Value = 0;
    const Tween tween = Sequence::Create()
                            .Append(Move(10, 0.5f).OnComplete(Say("middle")))
                            .AppendCallback(Say("call"))
                            .Append(Move(20, 0.5f))
                            .SetLoops(-1, type)
                            .OnStepComplete(Say("step"));
    Step(0.25f, 4);
    EXPECT_EQ(Value, 20);
    EXPECT_EQ(TakeLog(), "middle call step ");
    Step(0.25f);
    EXPECT_FLOAT_EQ(Value, expected);
    Step(0.25f, 3);
    // A backward pass reports its own end but fires no callbacks of the parts.
    EXPECT_EQ(TakeLog(), type == LoopType::Yoyo ? "step " : "middle call step ");
    tween.Kill();
  }
}

TEST_F(SequenceTest, SeeksBothWaysInSilence) {
  Value = 0;
  const Tween tween = Sequence::Create()
                          .Append(Move(10, 1).OnComplete(Say("moved")))
                          .AppendCallback(Say("call"))
                          .Append(Move(20, 1))
                          .SetLoops(-1);
  tween.Pause();
  tween.Seek(1.5f);
  EXPECT_FLOAT_EQ(Value, 15);
  // Going back must undo the second move and place the first one at its middle.
  tween.Seek(0.5f);
  EXPECT_FLOAT_EQ(Value, 5);
  // A pass lasts 2 seconds, so this is 1.25 into the second pass: a quarter of the way from 10 to
  // 20.
  tween.Seek(3.25f);
  EXPECT_FLOAT_EQ(Value, 12.5f);
  EXPECT_EQ(TakeLog(), "");
  tween.Play();
  Step(0.25f);
  EXPECT_FLOAT_EQ(Value, 15);
}

TEST_F(SequenceTest, HoldsOthersAndCompletesWithAll) {
  Value = 0;
  const Tween inner = Sequence::Create().Append(Move(4, 1)).AppendCallback(Say("inner")).SetLoops(2);
  const Tween outer =
      Sequence::Create().AppendInterval(1).Append(inner).AppendCallback(Say("outer")).OnComplete(Say("done"));
  Step(0.3f);
  // Called during the leading interval, so both passes of the inner sequence, with their
  // callbacks, must still be run through before the outer one is done.
  outer.Complete();
  EXPECT_EQ(Value, 4);
  EXPECT_EQ(TakeLog(), "inner inner outer done ");
  EXPECT_FALSE(inner);
}

TEST_F(SequenceTest, EndsWithWhatItWorksOn) {
  GameObject& wheel = Create("wheel");
  GameObject& light = Create("light");
  const auto begin = [&] {
    return Sequence::Create()
        .Append(Run(1).SetTarget(wheel))
        .Join(Run(1).SetTarget(light))
        .AppendCallback(Say("never"))
        .SetLoops(-1);
  };
  Tween tween = begin();
  // Killing by the target of one part ends the whole sequence and counts as one.
  EXPECT_EQ(Tween::KillAllOf(wheel), 1);
  EXPECT_FALSE(tween);

  tween = begin();
  Step(0.25f);
  DestroyNow(wheel);
  Step(0.25f);
  // The sequence lives on while a part still has its target, and ends once both are gone.
  EXPECT_TRUE(tween);
  DestroyNow(light);
  Step(0.3f, 4);
  EXPECT_FALSE(tween);
  EXPECT_EQ(TakeLog(), "");
}

TEST_F(SequenceTest, NeverPassesAnEndlessPart) {
  const Tween tween = Sequence::Create().Append(Run(0.5f).SetLoops(-1)).AppendCallback(Say("never"));
  // 2.25 seconds are four and a half passes of the part, so the callback behind it is not reached.
  Step(0.25f, 9);
  EXPECT_FLOAT_EQ(Value, 5);
  // There is no end to reach, so completing only ends the sequence, without the callback.
  tween.Complete();
  EXPECT_FALSE(tween);
  EXPECT_EQ(TakeLog(), "");
}

TEST_F(SequenceTest, MayEndInsideItself) {
  Tween tween;
  // Both callbacks fall at the same time, so the kill must stop the sequence between two parts of
  // one frame.
  tween = Sequence::Create().Append(Run(0.1f)).AppendCallback([&] { tween.Kill(); }).AppendCallback(Say("never"));
  Step(0.3f, 2);
  EXPECT_FALSE(tween);
  EXPECT_EQ(TakeLog(), "");
}

}  // namespace
}  // namespace qs
