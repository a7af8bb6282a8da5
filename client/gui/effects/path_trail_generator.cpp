/*
 * Samples a stretch of a path into points and draws them as a strip with two caps. OnUpdate
 * notices changed settings, ResetPath stores them and GenerateTrail works from the stored values,
 * while Draw only turns the finished points into a strip.
 */
#include "client/gui/effects/path_trail_generator.h"

#include <algorithm>

template class qs::KnownComponent<qs::effects::PathTrailGenerator>;

namespace qs::effects {

void PathTrailGenerator::OnUpdate(float) {
  if (FollowPath && (OriginTime != _originTime || TailTime != _tailTime || Thickness != _thickness)) ResetPath();
}

void PathTrailGenerator::ResetPath() {
  if (!FollowPath) return;
  _originTime = OriginTime;
  _tailTime = TailTime;
  _thickness = Thickness;
  GenerateTrail();
}

void PathTrailGenerator::GenerateTrail() {
  constexpr float kMostSteps = 10'000;  // a tiny spacing must not exhaust the memory
  const float span = _tailTime - _originTime;
  const float length = std::abs(span) * FollowPath->GetCombinedLength();
  const bool hasSteps = length > 0 && MinimumTrailPointDistance > 0;
  // A path of length 1000 from 0.25 to 0.75 with a spacing of 50 gives 10 steps and 11 points;
  // without steps only the two ends remain.
  const int steps = hasSteps ? static_cast<int>(std::min(length / MinimumTrailPointDistance, kMostSteps)) : 0;
  const auto add = [this](float time) {
    _trailLineElements.push_back({FollowPath->Interpolate(time).Flat(), _thickness});
  };

  _trailLineElements.clear();
  add(_originTime);
  for (int i = 1; i < steps; ++i) add(_originTime + span / static_cast<float>(steps) * static_cast<float>(i));
  add(_tailTime);
  SetDirty();
}

void PathTrailGenerator::Draw(VertexBuffer& buffer) {
  _lineMeshGenerator.ApplySettings(Sprite.Get().get(), *Tint, UVOffset);
  _lineMeshGenerator.CreateLine(buffer, _trailLineElements, true, true);
}

}  // namespace qs::effects
