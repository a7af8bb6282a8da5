/*
 * Picks up the creator's path each frame, then places the object on it by raw progress or by a
 * timed run. A run measures the segments once at its start, turns elapsed time into a distance,
 * and finds the segment and curve parameter for that distance. Both ways end in MoveTo. A
 * triggered run starts in OnUpdate, and only once a path with a segment exists.
 */
#include "client/gui/effects/graphics/follow_curve_path.h"

#include <numeric>

#include "client/gui/effects/graphics/impl/angles.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/engine.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

template class qs::KnownComponent<qs::effects::FollowCurvePath>;

namespace qs::effects {
namespace {

const bool kGrownFollowersHaveACurve = AmendSkeleton<FollowCurvePath>("PathCreator", {.IsAlwaysThere = true});

// Adds up the straight lines between samples, so a bend comes out slightly short; more samples
// bring it closer. Fewer than two samples give 0.
float ApproxLength(const std::vector<Vector2>& samples) {
  float length = 0;
  for (std::size_t i = 1; i < samples.size(); ++i) length += (samples[i] - samples[i - 1]).Length();
  return length;
}

// Converts a distance along the sampled segment to the curve's parameter.
float DistanceInSection(float distance, const std::vector<Vector2>& samples) {
  // With steps of 4 and 6, a distance of 7 leaves 3 in the second step, so the result is (1 + 3 /
  // 6) / 2 = 0.75. A distance beyond the samples gives 1.
  for (std::size_t i = 0; i + 1 < samples.size(); ++i) {
    const float step = (samples[i + 1] - samples[i]).Length();
    if (distance <= step) {
      return (static_cast<float>(i) + (step > 0 ? distance / step : 0)) / static_cast<float>(samples.size() - 1);
    }
    distance -= step;
  }
  return 1;
}

}  // namespace

void FollowCurvePath::OnStart() {
  if (AnimationLengthTime == 0) Platform::Get<IEngineLog>().Error("AnimationLengthTime cannot be zero.", Name());
}

void FollowCurvePath::OnUpdate(float) {
  if (!PathCreator) Platform::Get<IEngineLog>().Error("PathCreator must be set on FollowCurvePath script.", Name());
  TakePath();
  if (!HasPath()) return;
  if (_isAnimationTriggered) StartAnimation();
  // Raw progress takes precedence. An active run is not cancelled by it, and its clock goes on, so
  // switching back continues at the time that has passed by then.
  if (UseRawProgress) {
    CalculateRawProgress();
  } else if (_active) {
    AnimateAlongCurve();
  }
}

void FollowCurvePath::TakePath() {
  // The pointer shares ownership of the creator but points at its path. Without a creator, the
  // last path stays in use.
  if (PathCreator) _path = {Self(PathCreator.Get()), &*PathCreator->Path};
}

void FollowCurvePath::StartAnimation() {
  // A caller may start a run before the first update, so the path is fetched here too.
  TakePath();
  _isAnimationTriggered = false;
  _active = HasPath();
  _startTime = Engine::Current().Time().SinceStart;
  if (_active) CalculateLength();
}

std::vector<Vector2> FollowCurvePath::SamplesOf(int segment) const {
  return _path->SplitBezierCurve(_path->LoopIndex(segment), _path->LoopIndex(segment + 1), NumberOfSubsections);
}

void FollowCurvePath::CalculateLength() {
  _segmentLengths.clear();
  for (int i = 0; i < _path->SegmentCount(); ++i) _segmentLengths.push_back(ApproxLength(SamplesOf(i)));
}

void FollowCurvePath::AnimateAlongCurve() {
  constexpr float kTolerance = 0.1f;  // keeps the end of a run in the last segment despite rounding
  const auto elapsed = static_cast<float>(Engine::Current().Time().SinceStart - _startTime);
  // A length of 0 counts as finished, which avoids the division and puts the object at the end of
  // the run at once.
  const float progress = AnimationLengthTime == 0 ? 1 : Clamp01(elapsed / AnimationLengthTime);
  if (progress == 1) {
    _active = false;
    // Only requests the next run, which starts in the next update; this frame still shows the end.
    if (Looping) PlayAnimation();
  }

  const int count = static_cast<int>(_segmentLengths.size());
  float distance =
      std::accumulate(_segmentLengths.begin(), _segmentLengths.end(), 0.0f) * ProgressInDirection(progress);
  // For lengths of 10, 20 and 30 and a progress of 0.75, the distance 45 leaves 15 after two
  // segments, so the object is half way along segment 2.
  int segment = 0;
  while (segment < count && distance - _segmentLengths[segment] > kTolerance) distance -= _segmentLengths[segment++];
  if (segment == count) segment = 0;
  MoveTo(segment, DistanceInSection(distance, SamplesOf(segment)));
}

// Progress 1 gives the start of the segment after the last, which is the end of the path.
void FollowCurvePath::CalculateRawProgress() {
  // With three segments, progress 0.5 gives 1.5: segment 1 at parameter 0.5.
  const float segments = ProgressInDirection(Clamp01(ProgressAlongCurve)) * static_cast<float>(_path->SegmentCount());
  MoveTo(static_cast<int>(segments), segments - std::floor(segments));
}

void FollowCurvePath::MoveTo(int segment, float t) {
  const Vector2 position = _path->Evaluate(segment, t);
  Rect().SetPosition(position);
  if (!FaceDirectionOfMovement) return;
  const Vector2 ahead = _path->Evaluate(segment, Clamp01(t + RotationAccuracy));
  // Only the turn around Z follows the curve; the other two angles are kept.
  const Vector3 euler = Rect().Euler();
  Rect().SetEuler({euler.X, euler.Y, angles::Of(ahead - position)});
}

}  // namespace qs::effects
