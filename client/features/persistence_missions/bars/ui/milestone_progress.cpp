/*
 * Turns the state of a mission into what a milestone bar shows: the current index, the fill, the
 * replay mark and the top reward. These functions keep no state and read only their arguments.
 * FillAnimation does keep the time between calls, and a bar calls it step by step until it returns
 * true.
 */
#include "client/features/persistence_missions/bars/ui/milestone_progress.h"

#include <algorithm>

#include "client/features/missions/mission_extensions.h"
#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/features/rewards/packs/reward_packs_sorter_util.h"
#include "client/gui/widgets/base_progress_bar.h"

namespace qs::persistence_missions {

int FindCurrentMilestone(const missions::Mission& mission) {
  const int last = mission.TotalObjectiveCount() - 1;
  // Goes backwards, so the furthest objective that has begun decides. Ones not started are
  // skipped, and a completed one points to its successor: 10, 10 and not started give 2.
  for (int i = last; i >= 0; --i) {
    const auto status = mission.Objectives[static_cast<std::size_t>(i)]->Status;
    if (status == missions::MissionObjectiveStatusType::InProgress) return i;
    if (status == missions::MissionObjectiveStatusType::Completed && i < last) return i + 1;
  }
  // Nothing has begun, or only the last objective is completed.
  return 0;
}

float CalculateFill(const missions::Mission& mission, int currentMilestone) {
  // Throws if the index is out of range, as it is for a mission without objectives.
  const auto& objective = mission.Objectives.at(static_cast<std::size_t>(currentMilestone));
  return (missions::MissionExtensions::CalculateMissionItemProgress(objective) + static_cast<float>(currentMilestone)) /
         static_cast<float>(mission.TotalObjectiveCount());
}

bool HasReplaysLeft(const missions::Mission& mission) {
  const auto& replays = mission.Replayability;
  return replays && replays->Enabled && replays->Limit != replays->Current;
}

std::shared_ptr<rewards::IReward> FindTopReward(const rewards::RewardList& rewards) {
  return rewards.empty() ? nullptr : rewards::RewardPacksSorterUtil::SortDescendingByPriority(rewards).front();
}

void ShowTopReward(rewards::RewardsListView& view, GameObject& moreRewardsIndicator,
                   const rewards::RewardList& rewards) {
  if (const auto reward = FindTopReward(rewards)) {
    view.SetRewardWithQuantity(reward);
  } else {
    view.Clear();
  }
  moreRewardsIndicator.SetActive(rewards.size() > 1);
}

bool FillAnimation::Advance(widgets::BaseProgressBar& bar, float target, float seconds) {
  const float progress = bar.Progress();
  const float part = std::min(_time, 1.0f);
  // Exact at the end, where the sum might miss the target by a rounding.
  bar.SetProgress(part < 1 ? progress + (target - progress) * part : target);
  _time += seconds;
  if (bar.Progress() < target) return false;
  Reset();
  return true;
}

}  // namespace qs::persistence_missions
