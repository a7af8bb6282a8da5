/*
 * Creates a milestone for each objective and places them section by section. Milestones without
 * rewards gather in a list until one with rewards comes; that one closes the section, the gathered
 * ones spread along its curve, and the next section begins. With rewards on the third and fifth of
 * five objectives, the first two lie on the first curve, the third ends it, the fourth lies on the
 * second curve and the fifth ends that.
 */
#include "client/features/persistence_missions/space_map/ui/milestones_list_view.h"

#include <algorithm>
#include <utility>

#include "client/features/missions/persistence_extensions.h"
#include "engine/scene/game_object.h"

namespace qs::persistence_missions {

using missions::PersistenceExtensions;

PersistenceSpaceMapMilestoneView& PersistenceSpaceMapMilestonesListView::CreateInitialMilestone(
    const MissionPtr& mission) const {
  return Templates->GetProviderForMission(*mission).Initial.Create(InitialMilestoneParent.Get());
}

std::vector<PersistenceSpaceMapMilestoneView*> PersistenceSpaceMapMilestonesListView::CreateMilestones(
    const MissionPtr& mission) {
  const auto current = PersistenceExtensions::GetCurrentObjectiveFromMission(mission);
  const auto completed = PersistenceExtensions::GetLastCompletedObjectiveFromMission(mission);
  const auto& objectives = mission->Objectives;
  // Nothing is highlighted while the first objective is the current one. After that it is the last
  // completed one: with the first done and the second current, the first is lit.
  const auto highlighted = current == objectives.front() ? nullptr : completed ? completed : current;
  // The smaller count keeps the index valid in both lists.
  const std::size_t sections = std::min(Trails.size(), Way->Sections.size());

  Milestones all;
  Milestones withoutRewards;  // of the section that has not ended
  std::size_t section = 0;
  for (const auto& each : objectives) {
    const bool hasRewards =
        !PersistenceExtensions::GetPersistenceMissionObjectiveRewards(mission, each->InstanceId)->empty();
    auto& milestone = CreateMilestone(mission, hasRewards, each == objectives.back());
    milestone.Owner().SetName(std::to_string(all.size()));
    milestone.SetupView(*each, each == highlighted);
    all.push_back(&milestone);
    // The milestone is already in the list, so the offsets run 1, 2, 3, while the names above
    // start at 0.
    milestone.SetWigglerTimeOffset(static_cast<float>(all.size()));  // so that they don't swing together

    if (!hasRewards) {
      withoutRewards.push_back(&milestone);
    } else if (section < sections) {
      // The exchange empties the list for the next section. Two rewarded milestones in a row leave
      // nothing to lay out, and the trail of that section gets no path here.
      if (!withoutRewards.empty()) LayOutSection(section, std::exchange(withoutRewards, {}));
      // The parent has to be set before the position, which is relative to it.
      milestone.Owner().SetParent(RewardedMilestonesContainer.Get(), Placement::Local);
      milestone.Rect().SetAnchoredPosition(Way->Sections[section].FinalMilestonePoint);
      ++section;
    }
  }
  return all;
}

PersistenceSpaceMapMilestoneView& PersistenceSpaceMapMilestonesListView::CreateMilestone(const MissionPtr& mission,
                                                                                         bool hasRewards,
                                                                                         bool isFinal) {
  const auto& templates = Templates->GetProviderForMission(*mission);
  // Tested first, so the last objective gets the final template whether it has rewards or not.
  if (isFinal) return templates.Final.Create(&Owner());
  if (hasRewards) return templates.Rewarded.Create(&Owner());
  return templates.NonRewarded.Create(&Owner());
}

void PersistenceSpaceMapMilestonesListView::LayOutSection(std::size_t section, const Milestones& withoutRewards) {
  const auto path = Way->FindPath(section, static_cast<int>(withoutRewards.size()));
  // Without a path for this number, the milestones keep the parent and place they were created
  // with.
  if (!path) return;
  auto& trail = *Trails[section];
  const auto places = path->Spread(static_cast<int>(withoutRewards.size()));
  // Relies on Spread giving no more places than were asked for.
  for (std::size_t i = 0; i < places.size(); ++i) {
    withoutRewards[i]->Owner().SetParent(&trail.Owner(), Placement::Local);
    withoutRewards[i]->Rect().SetAnchoredPosition(places[i]);
  }
  // The path is copied because the function may outlive this call. The area is kept by reference
  // and converts to world space at each call, so the trail follows when the map moves.
  trail.SetPath([path = *path, &area = trail.Rect()](float position) { return area.ToWorld(path.GetPoint(position)); });
}

}  // namespace qs::persistence_missions
