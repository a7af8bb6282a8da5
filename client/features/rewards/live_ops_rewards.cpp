/*
 * Filters out rewards whose live-ops event no longer validates, from plain or uncollected
 * sequences. Both filters put the reward through the same check, which asks the model about the
 * event by its internal name.
 */
#include "client/features/rewards/live_ops_rewards.h"

#include "api/shared/records.h"
#include "client/features/liveops/live_ops_model.h"

namespace qs::rewards {

bool LiveOpsRewards::CheckRewardValidity(const std::shared_ptr<IReward>& reward, const liveops::ILiveOpsModel& events) {
  if (TypeOf(reward) != RewardType::LiveopsCollectible) return true;
  const auto* collectible = dynamic_cast<api::shared::ILiveOpsCollectibleReward*>(reward.get());
  // A record of another class, or one without a value, has no event name to ask about, so it
  // passes.
  if (!collectible || !collectible->Value) return true;
  return events.ValidateEvent(collectible->Value->EventInternalName) == liveops::EventValidationType::Ok;
}

UncollectedRewardSeq LiveOpsRewards::FilterOutFinishedLiveOpsEvents(const UncollectedRewardSeq& rewards,
                                                                    const liveops::ILiveOpsModel& events) {
  // The predicate holds the model by reference and runs during iteration, so the model must
  // outlive the returned sequence.
  return rewards.Where([&events](const auto& reward) { return CheckRewardValidity(reward->Item, events); });
}

RewardSeq LiveOpsRewards::FilterOutFinishedLiveOpsEvents(const RewardSeq& rewards,
                                                         const liveops::ILiveOpsModel& events) {
  return rewards.Where([&events](const auto& reward) { return CheckRewardValidity(reward, events); });
}

}  // namespace qs::rewards
