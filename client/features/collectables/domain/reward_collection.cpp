/*
 * Follows rewards from known to received to collected. UpdateTemplates decides which ids count,
 * Update attaches the backend's records to them, and Collect marks them locally without waiting
 * for a record. The queries combine both sources: a reward is collected if its record says so or
 * if its id is among the inferred ones.
 */
#include "client/features/collectables/domain/reward_collection.h"

#include <algorithm>

#include "api/shared/records.h"

namespace qs::collectables {

using api::shared::IReward;
using api::shared::IUncollectedReward;

void RewardCollection::UpdateTemplates(const RewardList& templates) {
  std::set<int> listed;
  for (const auto& reward : templates) {
    listed.insert(reward->Id);
    // A known reward is not set again, as that would drop its record.
    if (!_rewards.Contains(reward->Id)) _rewards.Set(reward->Id, {.Reward = reward});
  }
  for (const auto& known : _rewards.Values()) {
    if (!listed.contains(known.Reward->Id)) _rewards.Remove(known.Reward->Id);
  }
}

void RewardCollection::Update(const UncollectedRewardList& received) {
  RewardList unlocked;
  for (const auto& record : received) {
    if (!record || !record->Item || !_rewards.Contains(record->Item->Id)) continue;
    const int id = record->Item->Id;
    auto known = _rewards.Find(id);
    // The first record for an id also replaces the template, whose value may differ from what was
    // granted. Later ones only replace the record.
    if (!known.Record) {
      known.Reward = record->Item;
      unlocked.push_back(record->Item);
    }
    known.Record = record;
    _rewards.Set(id, known);
    _pendingRewards.erase(id);
  }
  // Whatever is still pending was not in this response. With 5 and 6 pending and only 6 received,
  // 5 now counts as collected.
  _inferredCollectedRewards.insert(_pendingRewards.begin(), _pendingRewards.end());
  // Raised after the loop, so that listeners find the whole response applied.
  if (!unlocked.empty()) RewardsUnlocked(unlocked);
  RewardsUpdated();
}

void RewardCollection::Collect(const RewardList& rewards) {
  for (const auto& reward : rewards) {
    if (!reward || !_rewards.Contains(reward->Id)) continue;
    _inferredCollectedRewards.insert(reward->Id);
    _pendingRewards.erase(reward->Id);
  }
}

void RewardCollection::AddPending(const RewardList& rewards) {
  for (const auto& reward : rewards) _pendingRewards.insert(reward->Id);
}

template <class Predicate>
RewardList RewardCollection::Where(Predicate fits) const {
  RewardList rewards;
  for (const auto& known : _rewards.Values()) {
    if (fits(*known.Reward)) rewards.push_back(known.Reward);
  }
  return rewards;
}

RewardList RewardCollection::UnlockedRewards() const {
  return Where([this](const IReward& reward) { return IsReceived(reward); });
}

RewardList RewardCollection::UncollectedRewards() const {
  return Where([this](const IReward& reward) { return IsReceived(reward) && !IsCollected(reward); });
}

// Can include a reward without a record, because an inferred id is enough.
RewardList RewardCollection::CollectedRewards() const {
  return Where([this](const IReward& reward) { return IsCollected(reward); });
}

// Rewards with Autocollect don't count, as the player has nothing to do for them.
bool RewardCollection::HasUncollectedRewards() const {
  return std::ranges::any_of(UncollectedRewards(), [](const auto& reward) { return !reward->Autocollect; });
}

bool RewardCollection::IsReceived(const IReward& reward) const { return GetUncollectedReward(reward) != nullptr; }

bool RewardCollection::IsCollected(const IReward& reward) const {
  const auto record = GetUncollectedReward(reward);
  return (record && record->Collected) || _inferredCollectedRewards.contains(reward.Id);
}

// Goes by the record alone; inferred ids play no part here.
bool RewardCollection::IsAvailableToCollect(const IReward& reward) const {
  const auto record = GetUncollectedReward(reward);
  return record && !record->Collected;
}

std::shared_ptr<IUncollectedReward> RewardCollection::GetUncollectedReward(const IReward& reward) const {
  return _rewards.Find(reward.Id).Record;
}

}  // namespace qs::collectables
