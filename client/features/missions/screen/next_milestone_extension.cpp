/*
 * Looks one step ahead on the reward track. Tiers and milestones share one rule: find the current
 * element in its list and take the one after it. The next tier also supplies a milestone when the
 * current tier has none left.
 */
#include "client/features/missions/screen/next_milestone_extension.h"

#include <algorithm>

#include "client/features/rewards/tiers/tier_rewards_model.h"

namespace qs::missions {
namespace {

// Returns the first element if `current` is at the end, that is, not in the list; null after the last element.
template <class List>
typename List::value_type ElementAfter(const List& list, typename List::const_iterator current) {
  // In a list of A, B and C, an iterator at A gives B, one at C gives null and one at the end
  // gives A. An empty list gives null.
  const auto next = current == list.end() ? list.begin() : std::next(current);
  return next == list.end() ? nullptr : *next;
}

}  // namespace

NextMilestoneExtension::TierPtr NextMilestoneExtension::GetNextRewardTier(rewards::ITierRewardsModel& tiers) {
  const auto all = tiers.RewardTiers().Value();
  if (!all) return nullptr;
  const auto current = tiers.CurrentTier().Value();
  // Without a current tier nothing matches, so the first tier comes next.
  return ElementAfter(
      *all, std::ranges::find_if(*all, [&](const TierPtr& each) { return current && each->Id == current->Id; }));
}

NextMilestoneExtension::MilestonePtr NextMilestoneExtension::GetNextRewardMilestone(rewards::ITierRewardsModel& tiers,
                                                                                    std::int64_t balance) {
  return GetNextRewardTierAndMilestone(tiers, balance).second;
}

std::pair<NextMilestoneExtension::TierPtr, NextMilestoneExtension::MilestonePtr>
NextMilestoneExtension::GetNextRewardTierAndMilestone(rewards::ITierRewardsModel& tiers, std::int64_t balance) {
  const TierPtr nextTier = GetNextRewardTier(tiers);
  MilestonePtr next;
  if (const auto current = tiers.CurrentTier().Value()) {
    const auto& milestones = current->Milestones;
    // This compares pointers, not ids as for tiers: a milestone from outside this list counts as
    // not found and gives the first one.
    next = ElementAfter(milestones, std::ranges::find(milestones, tiers.GetMilestoneByAmount(balance)));
  }
  if (!next && nextTier && !nextTier->Milestones.empty()) next = nextTier->Milestones.front();
  return {nextTier, next};
}

}  // namespace qs::missions
