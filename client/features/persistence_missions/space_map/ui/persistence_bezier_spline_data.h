#pragma once

#include <optional>
#include <vector>

#include "client/core/utils/motion/bezier_path.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::persistence_missions {

// A curve on which the milestones between two rewards lie, in the space of its section.
class MilestonePath {
 public:
  explicit MilestonePath(const std::vector<Vector2>& points);

  Vector2 GetPoint(float lengthFraction) const;
  // Each milestone is in the middle of an equal share of the length.
  std::vector<Vector2> Spread(int milestones) const;

 private:
  std::vector<Vector3> _points;
  utils::BezierPathLength _length;
};

struct PersistenceBezierSplineSectionData {
  Setting<std::vector<Vector2>> Points{"_points"};
};

struct PersistenceBezierSplineMilestonesSectionData {
  Setting<int> MinimumMilestones{"_minimumMilestones"};
  Record<PersistenceBezierSplineSectionData> SectionData{"_sectionData"};
};

struct PersistenceBezierSplineMilestonesSectionsData {
  RecordList<PersistenceBezierSplineMilestonesSectionData> Curves{"_milestonesSectionsData"};
  Setting<Vector2> FinalMilestonePoint{"_finalMilestonePoint"};  // of the milestone with the reward
};

// The way across a space map. Each section ends at a milestone with a reward.
class PersistenceBezierSplineData final : public DataAsset {
 public:
  RecordList<PersistenceBezierSplineMilestonesSectionsData> Sections{"_milestonesSectionsDatas"};

  // The first curve that is made for so many milestones, or nullopt.
  std::optional<MilestonePath> FindPath(std::size_t section, int milestones) const;
};

}  // namespace qs::persistence_missions
