/*
 * Declares the list item for one milestone: three looks, each with its own visit count, and the
 * template and container for the orbs of its rewards.
 */
#pragma once

#include "client/features/daily_spin/daily_supreme_spin_return_bonus_model.h"
#include "client/features/rewards/packs/reward_pack_view.h"

namespace qs::daily_spin {

// A number of visits and the orbs that it pays.
class DailySupremeReturnListItem final : public Component {
 public:
  // Whole numbers with separators for the thousands: 3 gives x3 and 1000 gives x1,000.
  static constexpr const char* AmountText = "x{0:N0}";

  Ref<GameObject> FutureMilestone{"_futureMilestone"};
  Ref<GameObject> CurrentMilestone{"_currentMilestone"};
  Ref<GameObject> AchievedMilestone{"_achievedMilestone"};
  Ref<Text> FutureSpinCount{"_futureSpinCountMilestone"};
  Ref<Text> CurrentSpinCount{"_currentSpinCountMilestone"};
  Ref<Text> AchievedSpinCount{"_achievedSpinCountMilestone"};
  TemplateRef<rewards::RewardPackViewWithQuantity> RewardTemplate{"_rewardTemplate"};
  Ref<GameObject> RewardContainer{"_rewardContainer"};

  // Can be called again for another state; the earlier look and orbs are replaced.
  void Configure(const VisitMilestone& milestone, int spinCount, bool isInCooldown);

 private:
  void ShowLook(GameObject& look, Text& count, int milestone);
  void CreateMilestoneRewards(const VisitMilestone& milestone);
};

}  // namespace qs::daily_spin
