/*
 * Each frame either nudges the listed children or puts them back at their local origin. A nudge is
 * added to wherever the child stands, so the drift builds up from frame to frame and depends on
 * the frame rate.
 */
#include "client/gui/effects/graphics/child_wiggler.h"

#include "engine/engine.h"

template class qs::KnownComponent<qs::effects::ChildWiggler>;

namespace qs::effects {

void ChildWiggler::OnUpdate(float) {
  for (std::size_t i = 0; i < Children.size(); ++i) {
    RectTransform* child = Children[i].Get();
    // The index still advances past a lost child, so the others keep their own offsets.
    if (!child) continue;
    if (ShouldWiggle) {
      Wiggle(*child, i < Offsets->size() ? (*Offsets)[i] : 0);
    } else if (child->LocalPosition().Length() >= 1e-5f) {
      child->SetLocalPosition({});
    }
  }
}

void ChildWiggler::Wiggle(RectTransform& child, float offset) const {
  // The two waves differ slightly, so that the path is not a straight line.
  constexpr double kHorizontalCorrectionMultiplier = 0.9;
  constexpr double kVerticalCorrectionMultiplier = 1.1;
  constexpr float kPrecisionValue = 0.01f;
  // With Speed 2, 3 seconds since the start, an offset of 0.5 and a multiplier of 1, the phase is
  // 2 * 3.5 = 7.
  const double phase = Speed * (Engine::Current().Time().SinceStart + offset * TimeOffsetMultiplier);
  const auto step = [&](double rate) {
    return Intensity * kPrecisionValue * static_cast<float>(std::sin(phase * rate));
  };

  Vector2 position = child.Position().Flat();
  if (WiggleX) position.X += step(kHorizontalCorrectionMultiplier);
  if (WiggleY) position.Y += step(kVerticalCorrectionMultiplier);
  child.SetPosition(position);
  // A flat world position can leave some local depth if the parent is off the zero plane, so this
  // must come after it.
  child.SetLocalPosition(child.LocalPosition().Flat());
}

}  // namespace qs::effects
