/*
 * Moves a crystal along a cubic Bezier curve whose two inner anchors lie on opposite sides of the
 * straight line. Initialize fixes the path and the duration, so it has to run before
 * StartFlyingAnimation, whose tween then drives MoveTo.
 */
#include "client/features/charms/reveal/ui/flying_fragment.h"

#include <algorithm>

#include "engine/device/random.h"
#include "engine/motion/value_tween.h"
#include "engine/platform.h"
#include "engine/scene/game_object.h"

namespace qs::charms {

void FlyingFragment::Initialize(Vector3 target, int index) {
  Crystal->SetActive(false);
  Rect().SetLocalScale(StartScale);
  _start = Rect().Position();
  _end = target;
  const float distance = (_end - _start).Length();
  // At 2000 units a second, 600 units would take 0.3 s and are stretched to 0.5 s; from 1000 units
  // on, the distance decides.
  _seconds = std::max<float>(MinAnimationDuration, distance / Speed);

  const float side = index % 2 == 0 ? 1.0f : -1.0f;
  // BendOffset reads _start and _end, which must be set by now. It draws anew for each anchor, so
  // the two bends can differ.
  _firstAnchor = Lerp(_start, _end, 0.25f) + Vector3(0, side * BendOffset());
  _secondAnchor = Lerp(_start, _end, 0.75f) - Vector3(0, side * BendOffset());
}

float FlyingFragment::BendOffset() const {
  const float share = Platform::Get<IRandom>().Real(AnchorOffsetPercentMin, AnchorOffsetPercentMax);
  return std::max<float>(MinAnchorOffset, (_end - _start).Length() * share);
}

Task<> FlyingFragment::StartFlyingAnimation(CancellationToken token) {
  Crystal->SetActive(true);
  _flight = TweenValue(0.0f, 1, _seconds, {this, &FlyingFragment::MoveTo}).SetEase(AnimationEase).SetTarget(*this);
  co_await _flight.ToTask(token);
  Crystal->SetActive(false);
}

void FlyingFragment::MoveTo(float progress) {
  const float t = Clamp01(progress);
  // Repeated interpolation between neighbouring points (de Casteljau) gives the point on the
  // curve: at 0 it is _start, at 1 it is _end.
  const Vector3 middle = Lerp(_firstAnchor, _secondAnchor, t);
  const Vector3 from = Lerp(Lerp(_start, _firstAnchor, t), middle, t);
  const Vector3 to = Lerp(middle, Lerp(_secondAnchor, _end, t), t);
  Rect().SetLocalScale(Lerp(StartScale, EndScale, t));
  Rect().SetPosition(Lerp(from, to, t));
}

void FlyingFragment::Hide() {
  _flight.Kill();
  Crystal->SetActive(false);
}

}  // namespace qs::charms
