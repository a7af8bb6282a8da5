/*
 * Sways objects along sine waves of the time since start. The base class turns time, offset, speed
 * and intensity into a pair of values, and the subclasses use them as a position, a shift of the
 * pivot, a step for children or a part of a rotation. Steps for children add up from frame to
 * frame, while positions and pivots are computed afresh.
 */
#include "client/gui/effects/components/wigglers.h"

#include <cmath>

#include "engine/engine.h"

template class qs::KnownComponent<qs::effects::Wiggler>;
template class qs::KnownComponent<qs::effects::PivotWiggler>;
template class qs::KnownComponent<qs::effects::ChildWiggler>;
template class qs::KnownComponent<qs::effects::WigglerRotator>;

namespace qs::effects {

namespace {

Quaternion ToUnitLength(const Quaternion& q) {
  const float length = std::sqrt(q.X * q.X + q.Y * q.Y + q.Z * q.Z + q.W * q.W);
  // A quaternion of zero length has no direction to keep and would cause a division by zero, so
  // the default one is returned.
  return length > 0 ? Quaternion{q.X / length, q.Y / length, q.Z / length, q.W / length} : Quaternion();
}

}  // namespace

Vector2 BaseWiggler::GetWigglingCoordinates(float timeOffset) const {
  // The offset shifts an object along the wave, so objects with different offsets move out of
  // step.
  const double phase = (Engine::Current().Time().SinceStart + timeOffset) * *Speed;
  const auto wave = [&](float multiplier) { return *Intensity * static_cast<float>(std::sin(phase * multiplier)); };
  return {wave(kHorizontalCorrectionMultiplier), wave(kVerticalCorrectionMultiplier)};
}

void Wiggler::Wiggle() {
  const Vector2 wave = GetWigglingCoordinates(TimeOffset);
  Vector3 position = Rect().LocalPosition();
  // The wave replaces the coordinate, so the object sways around zero in its parent. An axis that
  // is switched off keeps its value.
  if (WiggleX) position.X = wave.X;
  if (WiggleY) position.Y = wave.Y;
  Rect().SetLocalPosition(position);
}

void PivotWiggler::Wiggle() {
  const Vector2 wave = GetWigglingCoordinates(TimeOffset);
  Vector2 pivot = CenterPivot;
  if (WiggleX) pivot = pivot + *XAxis * wave.X;
  if (WiggleY) pivot = pivot + *YAxis * wave.Y;
  Rect().SetPivot(pivot);
}

void ChildWiggler::Wiggle() {
  constexpr float kPrecisionValue = 0.01f;
  for (std::size_t i = 0; i < Children.size(); ++i) {
    RectTransform* child = Children[i].Get();
    if (!child) continue;
    // Children beyond the end of the offset list use offset 0 and so move alike.
    const float offset = i < Offsets->size() ? (*Offsets)[i] : 0;
    // The wave is a step here, not a place: a value of 5 moves the child by 0.05 in this frame.
    const Vector2 step = GetWigglingCoordinates(offset * TimeOffsetMultiplier) * kPrecisionValue;
    child->SetPosition(child->Position().Flat() + Vector2{WiggleX ? step.X : 0, WiggleY ? step.Y : 0});
    // The line above sets a world position without depth. Under a parent at another depth that
    // leaves a local Z, which is removed here.
    child->SetLocalPosition(child->LocalPosition().Flat());
  }
}

void ChildWiggler::Rest() {
  for (const auto& child : Children) {
    if (child) child->SetLocalPosition({});
  }
}

void WigglerRotator::Wiggle() {
  const Vector2 wave = GetWigglingCoordinates(0);
  Rect().SetLocalPosition({wave.X, wave.Y, Rect().LocalPosition().Z});
  // The current rotation has been scaled to the unit length. Starting from it would turn the object further each frame.
  if (!_upright) _upright = Rect().LocalRotation();
  // A quaternion of another length would also stretch the object.
  Rect().SetLocalRotation(ToUnitLength({wave.X, wave.Y, _upright->Z, _upright->W}));
}

void WigglerRotator::Rest() {
  // Forgotten, so that the next Wiggle takes its Z and W from the rotation it then finds.
  _upright.reset();
  Rect().SetLocalRotation({});
}

}  // namespace qs::effects
