/*
 * Redraws the trail in each update as a row of points from Start towards End, lowered by a curve.
 * Length drives everything: the number of points, the bend, the width and the particle rate. A
 * trail that is switched off or too short is hidden instead.
 */
#include "client/features/crash/ui/crash_game_character_new_trail.h"

#include <algorithm>
#include <vector>

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::crash::CrashGameCharacterNewTrail>;  // only templates name it

namespace qs::crash {

void CrashGameCharacterNewTrail::OnUpdate(float) {
  if (!IsEmitting) return Hide();
  const Vector3 start = Start->Rect().Position();
  const Vector3 way = End->Rect().Position() - start;
  const float length = way.Length();
  if (length < MinRenderWidth) return Hide();

  const int count = SegmentsFor(length);
  const float bend = Faded(length, VerticalFactor, 0) * Faded(length, CurveInfluence, 0);
  std::vector<Vector3> points;
  for (int i = 0; i < count; ++i) {
    // Shares run from 0 to just below 1: six points lie at 0, 1/6 and so on up to 5/6.
    const float share = static_cast<float>(i) / static_cast<float>(count);
    points.push_back(start + way * share - Vector3{0, VerticalCurve->Evaluate(share) * bend, 0});
  }
  Particles->Owner().SetActive(true);
  if (count > 2) {
    Particles->RateOverTime = Faded(length, 20, 0);
    const int index = static_cast<int>(Clamp01(ParticleLookAtPosition) * static_cast<float>(count));
    // The limit matters at a position of 1: with 6 points the index would be 6, one past the last.
    ParticleLookAt->Rect().SetPosition(points[std::min(index, count - 1)]);
  }
  Line->WidthMultiplier = Faded(length, MaxWidthMultiplier, MinWidthMultiplier);
  Line->Points = std::move(points);
}

int CrashGameCharacterNewTrail::SegmentsFor(float length) const {
  const float whole = SegmentLength > 0 ? length / SegmentLength : static_cast<float>(*MaxSegments);
  // Compared as floats, so a huge ratio is not converted to int. Below the limit, 7.5 gives 7 + 1
  // = 8 points.
  if (whole >= static_cast<float>(*MaxSegments + 1)) return MaxSegments;
  return std::max(static_cast<int>(whole), *MinSegments) + 1;
}

// From dead distance 1 to fade distance 2, a length of 1.5 lies halfway, so low 1 and full 3 give
// 2. Equal distances cause no division by zero, as one of the first two returns then applies.
float CrashGameCharacterNewTrail::Faded(float length, float full, float low) const {
  if (length <= CurveDeadDistance) return low;
  if (length >= CurveFadeDistance) return full;
  return low + (full - low) * (length - CurveDeadDistance) / (CurveFadeDistance - CurveDeadDistance);
}

void CrashGameCharacterNewTrail::Hide() {
  // No points means that the trail is already hidden, so the particles are switched off just once.
  if (Line->Points->empty()) return;
  Line->Points = {};
  Particles->Owner().SetActive(false);
}

}  // namespace qs::crash
