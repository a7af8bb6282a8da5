/*
 * Shows one milestone of the return bonus: switches all looks off, picks one by comparing the
 * visits with the milestone, and rebuilds the orbs of its rewards.
 */
#include "client/features/daily_spin/wheel/ui/daily_supreme_return_list_item.h"

#include "client/core/utils/scene_object_extensions.h"
#include "client/features/rewards/packs/reward_packs_payload.h"

namespace qs::daily_spin {

void DailySupremeReturnListItem::Configure(const VisitMilestone& milestone, int spinCount, bool isInCooldown) {
  for (const auto& each : {FutureMilestone, CurrentMilestone, AchievedMilestone}) each->SetActive(false);
  for (const auto& each : {FutureSpinCount, CurrentSpinCount, AchievedSpinCount}) each->Owner().SetActive(false);
  const int visits = milestone.first;
  // For a milestone of 7, 5 visits leave it in the future and 8 have achieved it. Exactly 7 make
  // it current, or achieved during the cooldown.
  if (spinCount < visits) {
    ShowLook(*FutureMilestone, *FutureSpinCount, visits);
  } else if (spinCount > visits || isInCooldown) {
    ShowLook(*AchievedMilestone, *AchievedSpinCount, visits);
  } else {
    ShowLook(*CurrentMilestone, *CurrentSpinCount, visits);
  }
  CreateMilestoneRewards(milestone);
}

void DailySupremeReturnListItem::ShowLook(GameObject& look, Text& count, int milestone) {
  look.SetActive(true);
  count.Owner().SetActive(true);
  count.SetText(std::to_string(milestone));
}

void DailySupremeReturnListItem::CreateMilestoneRewards(const VisitMilestone& milestone) {
  // Walks over a copy, since destroying a child may change the container's own list.
  for (const auto& each : std::vector(RewardContainer->Children())) utils::SceneObjectExtensions::HideAndDestroy(*each);
  const rewards::RewardPacksPayload packs(rewards::RewardSeq(milestone.second));
  // Packs with the same key share one orb, so three gold packs give one orb with x3.
  for (const auto& each : packs.Collections()) {
    RewardTemplate.Create(RewardContainer.Get())
        .SetReward(each.Key, AmountText, static_cast<int>(each.Packs.size()), "");
  }
}

}  // namespace qs::daily_spin
