/*
 * Plays a strike over its Duration. Setting a target places the bolt, picks a start seed and shows
 * the effect; each update then samples the curves, until the time is over and the effect is hidden
 * and reported as completed.
 */
#include "client/gui/effects/zarnel_strike_animation.h"

template class qs::KnownComponent<qs::effects::ZarnelStrikeAnimation>;

namespace qs::effects {
namespace {

const bool kStrikeStandsIn = (ComponentType::UseStandIn<BaseAnimateToPosition, ZarnelStrikeAnimation>(), true);

Color Scaled(const Color& color, float factor) {
  return {color.R * factor, color.G * factor, color.B * factor, color.A * factor};
}

}  // namespace

void ZarnelStrikeAnimation::SetAnimationTargetPosition(Vector3 position) {
  const Vector3 target = Rect().ToLocal(position);
  // The target is converted to this object's local space, so the bolt starts at zero.
  ZarnelGraphic->StartPoint = Vector2();
  ZarnelGraphic->EndPoint = target.Flat();
  ZarnelGraphic->SetDirty();
  if (HitEffect) HitEffect->Rect().SetLocalPosition(target);
  _currentTime = 0;
  _startSeed = DrawStartSeed();
  // Sampled before showing, so that the bolt does not appear with the seed and colors of an
  // earlier strike.
  Sample();
  SetShown(true);
}

void ZarnelStrikeAnimation::OnUpdate(float seconds) {
  // Sampling comes before the time advances, so the curves are not read beyond their end.
  Sample();
  _currentTime += seconds;
  if (_currentTime <= Duration) return;
  SetShown(false);
  AnimationCompleted();
}

void ZarnelStrikeAnimation::SetShown(bool isShown) {
  SetEnabled(isShown);
  if (HitEffect) HitEffect->SetActive(isShown);
  ZarnelGraphic->SetEnabled(isShown);
}

void ZarnelStrikeAnimation::Sample() {
  // Without a positive Duration the curves are read at their end, which also avoids dividing by
  // zero.
  const float share = Duration > 0 ? _currentTime / Duration : 1;
  const std::int32_t seed = OffsetSeed(_startSeed, SeedAnimation->Evaluate(share));
  // Offsets of 2.0 and 2.9 give the same seed, so the mesh is redrawn only when the whole number
  // changes. The colors are set every time.
  if (seed != ZarnelGraphic->ZarnelSettings->Seed) {
    ZarnelGraphic->ZarnelSettings->Seed = seed;
    ZarnelGraphic->SetDirty();
  }
  Material& material = ZarnelGraphic->OwnMaterial();
  const float glow = GlowColorAnimation->Evaluate(share);
  material.Set("_MiddleColor", Scaled(MiddleColor, MiddleColorAnimation->Evaluate(share)));
  material.Set("_InnerGlowColor", Scaled(InnerGlowColor, glow));
  material.Set("_OuterGlowColor", Scaled(OuterGlowColor, glow));
}

}  // namespace qs::effects
