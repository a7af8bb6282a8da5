/*
 * Searches a stage's milestones for the first one, in list order, that meets a condition.
 */
#include "client/features/minigames/snowy_adventure/records.h"

#include <algorithm>

namespace qs::snowy_adventure {
namespace {

// The result points into the stage's own vector, so it must not outlive the stage or a change to
// that vector.
template <class Condition>
const MilestoneConfig* FindMilestone(const StageConfig& stage, Condition condition) {
  const auto found = std::ranges::find_if(stage.Milestones, condition);
  return found == stage.Milestones.end() ? nullptr : &*found;
}

}  // namespace

const MilestoneConfig* StageConfig::OpenMilestone() const {
  return FindMilestone(*this, [](const MilestoneConfig& each) { return !each.IsComplete; });
}

const MilestoneConfig* StageConfig::WheelMilestone() const {
  return FindMilestone(*this, [](const MilestoneConfig& each) { return each.IsWheel; });
}

}  // namespace qs::snowy_adventure
