/*
 * Places milestones evenly along a Bezier curve chosen by their number. The curve is addressed by
 * length, not by its own parameter, which does not advance evenly with distance.
 */
#include "client/features/persistence_missions/space_map/ui/persistence_bezier_spline_data.h"

namespace qs::persistence_missions {
namespace {

constexpr std::size_t kPointsOfACurve = 4;

}  // namespace

MilestonePath::MilestonePath(const std::vector<Vector2>& points)
    : _points(points.begin(), points.end()),
      _length([this](float t) { return utils::BezierPath::GetPoint(_points, t); }) {}

Vector2 MilestonePath::GetPoint(float lengthFraction) const {
  return utils::BezierPath::GetPoint(_points, _length.GetParameter(lengthFraction)).Flat();
}

std::vector<Vector2> MilestonePath::Spread(int milestones) const {
  std::vector<Vector2> places;
  for (int i = 0; i < milestones; ++i) {
    // The half centres each milestone in its share: 4 milestones lie at 0.125, 0.375, 0.625 and
    // 0.875.
    places.push_back(GetPoint((static_cast<float>(i) + 0.5f) / static_cast<float>(milestones)));
  }
  return places;
}

std::optional<MilestonePath> PersistenceBezierSplineData::FindPath(std::size_t section, int milestones) const {
  for (const auto& each : Sections[section].Curves) {
    const auto& points = *each->SectionData->Points;
    // The first fit wins, so order matters: with minimums 5, 3 and 0, a count of 4 takes the
    // second.
    if (each->MinimumMilestones <= milestones && points.size() >= kPointsOfACurve) return MilestonePath(points);
  }
  return std::nullopt;
}

}  // namespace qs::persistence_missions
