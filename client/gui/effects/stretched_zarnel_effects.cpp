/*
 * Keeps a graphic's strands reaching from this object to a moving end, and swaps the strands by
 * stepping their seed along a curve. Each late update turns the end's position into local
 * coordinates, then Follow writes the geometry and ChangeSeed the seed. Both return early if their
 * value has not changed. Derived classes choose when the texture is fitted and how the end is
 * spread.
 */
#include "client/gui/effects/stretched_zarnel_effects.h"

#include "engine/device/random.h"
#include "engine/engine.h"
#include "engine/platform.h"

template class qs::KnownComponent<qs::effects::ZarnelHeadStartViewZarnelEffect>;
template class qs::KnownComponent<qs::effects::NewSeasonViewZarnelEffect>;

namespace qs::effects {

constexpr float kLeastMove = 0.00001f;

void StretchedZarnelEffect::SetEndTransform(GameObject* end) {
  _endTransform = end;
  _startSeed = DrawStartSeed();
}

void StretchedZarnelEffect::OnLateUpdate() {
  if (!_endTransform) return;
  const Vector2 end = Rect().ToLocal(_endTransform->Rect().Position()).Flat();
  if (IsHidden(end)) return ZarnelGraphic->SetEnabled(false);
  Follow(end);
  ChangeSeed(OffsetSeed(_startSeed, SeedAnimation->Evaluate(Duration > 0 ? _currentTime / Duration : 1)));
  ZarnelGraphic->SetEnabled(true);

  _currentTime += Engine::Current().Time().Delta;
  if (_currentTime <= Duration || !Repeats()) return;
  _startSeed = DrawStartSeed();
  // Carrying the overshoot over keeps the rounds evenly timed: with a Duration of 2, a time of 2.1
  // restarts at 0.1. A zero Duration must not reach fmod, which would return NaN.
  _currentTime = Duration > 0 ? std::fmod(_currentTime, *Duration) : 0;
}

void StretchedZarnelEffect::Follow(Vector2 end) {
  const Vector2 spread{0, VerticalDistributionRange};
  if ((*ZarnelGraphic->EndPointMin - (end - spread)).Length() < kLeastMove) return;
  if (FitsTextureToLength()) ZarnelGraphic->UvOffset = {0, end.Length() / ExpectedWidth};
  ZarnelGraphic->StartPointMin = -spread;
  ZarnelGraphic->StartPointMax = spread;
  SpreadEnd(end - spread, end + spread);
  ZarnelGraphic->SetDirty();
}

void StretchedZarnelEffect::SpreadEnd(Vector2 min, Vector2 max) {
  ZarnelGraphic->EndPointMin = min;
  ZarnelGraphic->EndPointMax = max;
}

void StretchedZarnelEffect::ChangeSeed(std::int32_t seed) {
  if (seed == ZarnelGraphic->ZarnelSettings->Seed) return;
  ZarnelGraphic->ZarnelSettings->Seed = seed;
  ZarnelGraphic->SetDirty();
  OnSeedChanged();
  ZarnelGraphic->OwnMaterial().Set("_Offset", Vector4{Platform::Get<IRandom>().Real(0, 1)});
}

// Fitting sets UvOffset.X to 0, so it happens at most once.
bool NewSeasonViewZarnelEffect::FitsTextureToLength() const {
  return ZarnelGraphic->UvOffset->X != 0 && ZarnelGraphic->UvOffset->Y != 1;
}

void NewSeasonViewZarnelEffect::SpreadEnd(Vector2 min, Vector2 max) {
  // Only X follows the end; both heights are read back from the graphic before the base class
  // writes them.
  if (CustomEndPoint) {
    min.Y = ZarnelGraphic->EndPointMin->Y;
    max.Y = ZarnelGraphic->EndPointMax->Y;
  }
  StretchedZarnelEffect::SpreadEnd(min, max);
}

}  // namespace qs::effects
