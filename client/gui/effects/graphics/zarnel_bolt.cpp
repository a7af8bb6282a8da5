/*
 * Builds a random jagged line between two points, grows branches from its sharpest kinks and hands
 * all the lines to the renderer beside it. Generate makes the trunk through GenerateBolt, which
 * has Subdivide break a straight segment into a zigzag and then scales each point's radius by the
 * curve. GenerateBranches measures a finished line and calls GenerateBolt again for each branch.
 * The colours go to the component's own copy of the material, made on creation and destroyed with
 * it.
 */
#include "client/gui/effects/graphics/zarnel_bolt.h"

#include <algorithm>
#include <functional>

#include "client/core/utils/object_extension.h"
#include "engine/device/random.h"
#include "engine/platform.h"

template class qs::KnownComponent<qs::effects::ZarnelBolt>;

namespace qs::effects {
namespace {

constexpr float kBranchRadiusFactor = 0.66f;

// How far the end of each segment sticks out from its neighbours. The last kink is too close to the tip to branch.
std::vector<float> StressesOf(const std::vector<LineSegment>& segments) {
  // Entry i belongs to the kink at the end of segment i. Four segments give two entries, and fewer
  // than three give none, which the caller has to check.
  std::vector<float> stresses;
  for (std::size_t i = 0; i + 2 < segments.size(); ++i) {
    const Vector3 between = (segments[i].StartPoint->Position + segments[i + 1].EndPoint->Position) / 2;
    stresses.push_back((segments[i].EndPoint->Position - between).Length());
  }
  return stresses;
}

// The stress that `amount * multiplier` of the others exceed.
float StressThreshold(std::vector<float> stresses, float amount, float multiplier) {
  std::ranges::sort(stresses, std::greater());
  const auto count = static_cast<float>(stresses.size());
  // With 8 stresses, an amount of 0.25 and a multiplier of 1 the index is 2, the third largest.
  // The clamp keeps an amount above 1 inside the list, but an empty list has no valid index.
  return stresses[static_cast<std::size_t>(std::clamp(amount * count * multiplier, 0.0f, count - 1))];
}

}  // namespace

void ZarnelBolt::OnCreated() {
  if (!BoltMaterial) return;
  _boltMaterial = BoltMaterial->Copy();
  _canvasRenderer->SetMaterial(_boltMaterial);
}

void ZarnelBolt::OnDestroyed() {
  if (_boltMaterial && _canvasRenderer) _canvasRenderer->SetMaterial(nullptr);
  utils::ObjectExtension::SafeDestroy(_boltMaterial);
}

void ZarnelBolt::Generate() {
  const float radius = (*TipPosition - *RootPosition).Length() * Thickness;
  std::vector<Polyline> lines{GenerateBolt(std::make_shared<Point>(*RootPosition, radius),
                                           std::make_shared<Point>(*TipPosition, radius), true)};
  std::vector<Polyline> parents = lines;
  for (int generation = 0; generation + 1 < BranchingLevel; ++generation) {
    // With a level of 3 the trunk uses 1 and its branches 0.5. A level of 1 never enters the loop,
    // so the divisor is never zero.
    const float multiplier = 1 - static_cast<float>(generation) / static_cast<float>(BranchingLevel - 1);
    // Only the last parent's branches branch again, which keeps a deep bolt from growing exponentially.
    std::vector<Polyline> branches;
    for (const Polyline& parent : parents) {
      branches = GenerateBranches(parent, multiplier);
      lines.insert(lines.end(), branches.begin(), branches.end());
    }
    parents = std::move(branches);
  }
  _renderer->SetLines(std::move(lines));

  if (!_boltMaterial) return;
  _boltMaterial->Set("_CoreColor", *CoreColor);
  _boltMaterial->Set("_GlowColor", *GlowColor);
}

Polyline ZarnelBolt::GenerateBolt(std::shared_ptr<Point> start, std::shared_ptr<Point> end, bool hasStartCap) const {
  std::vector<std::shared_ptr<Point>> points{start};
  for (const LineSegment& each : Subdivide({start, end})) points.push_back(each.EndPoint);
  for (std::size_t i = 0; i < points.size(); ++i) {
    points[i]->Radius *= ThicknessCurve->Evaluate(static_cast<float>(i) / static_cast<float>(points.size()));
  }
  return {std::move(points), {.HasStartCap = hasStartCap, .HasEndCap = true}};
}

std::vector<LineSegment> ZarnelBolt::Subdivide(const LineSegment& whole) const {
  IRandom& random = Platform::Get<IRandom>();
  std::vector<LineSegment> segments{whole};
  for (int pass = 0; pass < MaximumSubdivisions; ++pass) {
    float length = 0;
    for (const LineSegment& each : segments) length += each.StartToEnd().Length();
    // At a length of 10 and a thickness of 0.1, first segments of 10, 5 and 2.5 are split and one
    // of 1.25 is not, since 0.625 is below 1. That gives 8 segments, if the sideways offsets are
    // ignored.
    if (segments.front().StartToEnd().Length() / 2 < length * Thickness) break;

    std::vector<LineSegment> halves;
    for (const LineSegment& each : segments) {
      const auto midpoint = each.GetMidpoint();
      const float reach = each.StartToEnd().Length() / 2 * Jaggedness;
      midpoint->Position = midpoint->Position + each.Normal * random.Real(-reach, reach);
      // Both halves hold the same midpoint, so they stay joined.
      halves.emplace_back(each.StartPoint, midpoint);
      halves.emplace_back(midpoint, each.EndPoint);
    }
    segments = std::move(halves);
  }
  return segments;
}

std::vector<Polyline> ZarnelBolt::GenerateBranches(const Polyline& parent, float multiplier) const {
  const std::vector<LineSegment>& segments = parent.GetLineSegments();
  const std::vector<float> stresses = StressesOf(segments);
  const float parentLength = parent.CombinedLength();
  // On a line without length all stresses tie, and a thousand invisible branches would get a thousand segments each.
  if (stresses.empty() || parentLength * BranchLength <= 0) return {};

  const float threshold = StressThreshold(stresses, BranchingAmount, multiplier);
  std::vector<Polyline> branches;
  for (std::size_t i = 0; i < stresses.size(); ++i) {
    if (stresses[i] < threshold) continue;
    const std::shared_ptr<Point>& kink = segments[i].EndPoint;
    kink->Radius *= kBranchRadiusFactor;
    const float length = parentLength * BranchLength * Platform::Get<IRandom>().Real(0.75f, 1.25f);
    // The branch runs straight on in the direction of the segment before the kink, while the
    // parent turns away there.
    const Vector3 tip = segments[i].StartPoint->Position + segments[i].StartToEnd().Normalised() * length;
    branches.push_back(GenerateBolt(kink, std::make_shared<Point>(tip, kink->Radius), false));
  }
  return branches;
}

}  // namespace qs::effects
