/*
 * Turns a list of configured steps into one sequence, in list order. BuildSequence first writes
 * the random draws into each step, then CreateTween reads them from there like fixed values.
 * TweenSequencer builds once and loops that sequence, so its draws are the same in each loop.
 * RandomLoopTweenSequencer instead builds a new sequence whenever the last one completes, which
 * gives new draws.
 */
#include "client/core/utils/motion/tween_sequencer.h"

#include "engine/device/random.h"
#include "engine/motion/graphic_tweens.h"
#include "engine/motion/rect_tweens.h"
#include "engine/platform.h"
#include "engine/ui/image.h"

template class qs::KnownComponent<qs::utils::TweenSequencer>;
template class qs::KnownComponent<qs::utils::RandomLoopTweenSequencer>;

namespace qs::utils {
namespace {

float Draw(float min, float max) { return Platform::Get<IRandom>().Real(min, max); }
// Draws each axis separately, so the result can lie anywhere in the box between the two corners,
// not just on the line joining them.
Vector3 Draw(Vector3 min, Vector3 max) {
  const float x = Draw(min.X, max.X);
  const float y = Draw(min.Y, max.Y);
  return {x, y, Draw(min.Z, max.Z)};
}
Color Draw(const Color& min, const Color& max) {
  const float red = Draw(min.R, max.R);
  const float green = Draw(min.G, max.G);
  const float blue = Draw(min.B, max.B);
  return {red, green, blue, Draw(min.A, max.A)};
}

// Must fill the field that CreateTween reads for the same type: a vector for Move and Rotate, a
// colour for Color, and the single number for the others.
void DrawEnd(TweenStepData& step) {
  switch (*step.TweenerType) {
    case TweenStepType::Move:
    case TweenStepType::Rotate:
      step.EndVector = Draw(*step.MinEndVector, *step.MaxEndVector);
      break;
    case TweenStepType::Color:
      step.EndColor = Draw(*step.MinEndColor, *step.MaxEndColor);
      break;
    default:
      step.EndValue = Draw(*step.MinEndValue, *step.MaxEndValue);
  }
}

void DrawRandomValues(TweenStepData& step) {
  if (step.IsEndValueRandom) DrawEnd(step);
  if (step.IsAnimationTimeRandom) step.AnimationTime = Draw(*step.MinAnimationTime, *step.MaxAnimationTime);
  if (step.IsDelayRandom) step.DelayTime = Draw(*step.MinDelayTime, *step.MaxDelayTime);
}

Tween ScaleAxis(RectTransform& rect, float Vector3::* axis, float end, float seconds) {
  const auto scale = [&rect, axis](float now) {
    // Starts from the current scale so that the other two axes keep their values.
    Vector3 all = rect.LocalScale();
    all.*axis = now;
    rect.SetLocalScale(all);
  };
  return TweenTo<float>([&rect, axis] { return rect.LocalScale().*axis; }, scale, end, seconds).SetTarget(rect);
}

}  // namespace

void TweenSequencer::OnStart() { BuildSequence().SetLoops(NumberOfLoops, SequenceLoopType); }

Sequence TweenSequencer::BuildSequence() {
  const Sequence sequence = Sequence::Create();
  for (const auto& each : StepSequence) {
    TweenStepData& step = *each;
    DrawRandomValues(step);
    sequence.Append(CreateTween(step)
                        .SetEase(*step.TweenEaseType)
                        .SetDelay(step.DelayTime)
                        .SetLoops(step.TweenNumberOfLoops, step.Looping));
  }
  return sequence;
}

Tween TweenSequencer::CreateTween(TweenStepData& step) {
  // Taken while the sequence is being built, before its steps play. MoveX and MoveY use it for the
  // axis they do not change.
  const Vector2 now = Rect().AnchoredPosition();
  switch (*step.TweenerType) {
    case TweenStepType::Move:
      return MoveTo(step, step.EndVector);
    case TweenStepType::MoveX:
      return MoveTo(step, {step.EndValue, now.Y});
    case TweenStepType::MoveY:
      return MoveTo(step, {now.X, step.EndValue});
    case TweenStepType::Scale:
      return TweenScale(Rect(), step.EndValue, step.AnimationTime);
    case TweenStepType::ScaleX:
      return ScaleAxis(Rect(), &Vector3::X, step.EndValue, step.AnimationTime);
    case TweenStepType::ScaleY:
      return ScaleAxis(Rect(), &Vector3::Y, step.EndValue, step.AnimationTime);
    case TweenStepType::Color:
      // A Color step needs an Image on the same object.
      return TweenColor(*Handle<Image>(Owner().Get<Image>()), step.EndColor, step.AnimationTime);
    default:
      return TweenLocalRotation(Rect(), *step.EndVector, step.AnimationTime);
  }
}

Tween TweenSequencer::MoveTo(TweenStepData& step, Vector3 end) {
  // Records the target in the step, so EndVector also holds it after MoveX and MoveY.
  step.EndVector = end;
  return TweenAnchoredPosition3D(Rect(), end, step.AnimationTime);
}

void RandomLoopTweenSequencer::OnStart() {
  // Starts the count afresh if the component is started again.
  _loopsRun = 0;
  BuildSequence().OnComplete({this, &RandomLoopTweenSequencer::OnPassCompleted});
}

void RandomLoopTweenSequencer::OnPassCompleted() {
  ++_loopsRun;
  // The pass begun in OnStart counts too: with 3 loops, the first two completions build another
  // pass and the third stops. With 0 the steps still play once. A negative number never stops.
  if (NumberOfLoops >= 0 && _loopsRun >= NumberOfLoops) return;
  BuildSequence().OnComplete({this, &RandomLoopTweenSequencer::OnPassCompleted});
}

}  // namespace qs::utils
