/*
 * Puts the icon of a mission's main reward into a container. SetPersistenceReward removes the
 * former icons and then branches by the kind of mission: lab-overdrive and version 4 missions use
 * a template, version 3 missions the view of a reward from their last objective. The result tells
 * whether an icon was created, and _icons holds what the next Clear must destroy.
 */
#include "client/features/persistence_missions/persistence_reward_view.h"

#include "client/core/utils/scene_object_extensions.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/rewards/packs/reward_packs_sorter_util.h"

namespace qs::persistence_missions {

bool PersistenceRewardView::SetPersistenceReward(const MissionPtr& mission, bool& hasMoreRewards,
                                                 bool iconForCompletedMission) {
  // Comes before the checks, so that a null or unsupported mission leaves the view empty instead
  // of showing the former icon.
  Clear();
  hasMoreRewards = false;
  if (!mission) return false;
  if (missions::LabOverdriveMissionExtensions::IsPersistentLabOverdrive(mission)) {
    return SetPersistenceLabOverdriveReward(*mission);
  }
  if (missions::PersistenceExtensions::IsPersistenceV4Mission(mission)) {
    return SetPersistenceV4Reward(mission, iconForCompletedMission);
  }
  // The test for objectives is needed because back() below must not be called on an empty list.
  if (!missions::PersistenceExtensions::IsPersistenceV3Mission(mission) || mission->Objectives.empty()) return false;

  const auto& rewards = mission->Objectives.back()->Rewards;
  if (rewards.empty()) return false;
  // With three rewards this is true, and only the one sorted first gets an icon.
  hasMoreRewards = rewards.size() > 1;
  return SetPersistenceV3Reward(
      rewards::WrappedReward(rewards::RewardPacksSorterUtil::SortDescendingByPriority(rewards).front()));
}

void PersistenceRewardView::Clear() {
  for (const auto& each : _icons) {
    if (each) utils::SceneObjectExtensions::HideAndDestroy(*each);
  }
  _icons.clear();
}

bool PersistenceRewardView::SetPersistenceLabOverdriveReward(const missions::Mission& mission) {
  const auto& icon = Templates->GetFinalRewardTemplate(mission);
  if (!icon) return false;
  _icons.emplace_back(&icon.Create(Container.Get()));
  return true;
}

bool PersistenceRewardView::SetPersistenceV4Reward(const MissionPtr& mission, bool iconForCompletedMission) {
  // A complete mission gets no icon unless the caller asks for one; otherwise the template is used
  // just as for lab overdrive.
  if (!iconForCompletedMission && missions::MissionExtensions::IsComplete(mission)) return false;
  return SetPersistenceLabOverdriveReward(*mission);
}

bool PersistenceRewardView::SetPersistenceV3Reward(const rewards::WrappedReward& reward) {
  rewards::IRewardView* view = RewardViews->GetRewardInstance(reward.Type, *Container);
  // Without a view for the reward's type nothing is stored, and the caller learns that no icon is
  // shown.
  if (!view) return false;
  view->Configure(reward.Reward, nullptr);
  _icons.emplace_back(&view->Transform().Owner());
  return true;
}

}  // namespace qs::persistence_missions
