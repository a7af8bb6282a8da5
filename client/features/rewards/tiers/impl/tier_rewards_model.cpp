/*
 * Keeps the season's tiers in step with the service, the list of uncollected rewards and the
 * server balance. Tiers are sorted on arrival, and the server tier is looked up once both the
 * tiers and its id are known. An update of the uncollected rewards marks the rewards of reached
 * milestones and recounts those that wait; a balance change in between adds the milestones just
 * passed to the saved count. A fetch has to raise Fetched before Updated, because the first
 * records how far the new list reaches.
 */
#include "client/features/rewards/tiers/impl/tier_rewards_model.h"

#include <algorithm>
#include <set>
#include <string>

#include "base/parse_number.h"
#include "client/core/app/persistent_store_model.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/zarnel/milestone_rewards_data.h"
#include "client/features/zarnel/tier_rewards_service.h"
#include "client/features/zarnel/tiers/tier_extensions.h"

namespace qs::rewards {
namespace {

using zarnel::TierConstants;

// Null entries are skipped, so the result can be shorter than the input.
std::vector<RewardType> MultipliedTypes(const zarnel::MultiplierRewardData& multiplier) {
  std::vector<RewardType> types;
  for (const auto& each : multiplier.RewardTypes) {
    if (each) types.push_back(each->Type);
  }
  return types;
}

// Perks, such as those at the end of a tier, are the player's at once.
bool HasRewardsToCollect(const RewardMilestone& milestone) {
  return std::ranges::any_of(milestone.Rewards, [](const auto& each) { return !each->Autocollect; });
}

}  // namespace

TierRewardsModel::TierRewardsModel() {
  auto& service = Inject<zarnel::ITierRewardsService>();
  service.RewardsReceived += {this, &TierRewardsModel::OnTiersReceived};
  service.TierIdReceived += {this, &TierRewardsModel::OnTierIdReceived};
  // A list cannot know of milestones that are passed after it was fetched. The balance at this
  // moment is therefore the limit up to which an absent reward means a collected one.
  _uncollectedRewards.Fetched += {this, [this] { _listedPoints = Balance(); }};
  _uncollectedRewards.Updated += {this, &TierRewardsModel::OnUncollectedRewardsUpdated};
  _wallet.ServerBalance().OnChange += {this, &TierRewardsModel::OnBalanceChanged};
}

// The subscriptions stay, so the model goes on listening. The tier id must go too, or the next
// account's tiers would be matched with the old id.
void TierRewardsModel::Reset() {
  _rewardTiers.ResetValue();
  _currentTier.ResetValue();
  _currentServerTier.ResetValue();
  _topTier.ResetValue();
  _uncollectedRewardsCount.ResetValue();
  _recentlyReceivedRewards.clear();
  _isHeadStartInProgress = false;
  _serverTierId.reset();
  _unlockedMilestonePoints = 0;
  _listedPoints = 0;
  _savedUncollectedCount = 0;
  _countedRewardIds.clear();
}

bool TierRewardsModel::IsTierFiveUnlocked() const {
  const auto tier = _currentServerTier.Value();
  return tier && tier->TierIndex >= TierConstants::TierFiveIndex;
}

bool TierRewardsModel::HasAdditionalTiers() const {
  const auto tier = _topTier.Value();
  return tier && tier->TierIndex >= TierConstants::TierSixIndex;
}

// A tier covers the points from From to its last milestone, both included. Points below the first
// tier give the first tier; points that no tier covers give the top tier. With tiers over 0 to 999
// and 1000 to 4999, the second delivered last, 1500 and 9000 both give the second.
std::shared_ptr<RewardTier> TierRewardsModel::GetTierByAmount(std::int64_t points) const {
  const auto tiers = _rewardTiers.Value();
  if (!tiers || tiers->empty()) return nullptr;
  if (points < tiers->front()->From) return tiers->front();
  const auto found = std::ranges::find_if(*tiers, [points](const auto& tier) {
    return !tier->Milestones.empty() && tier->From <= points && points <= tier->Milestones.back()->RequiredQSPoints;
  });
  return found == tiers->end() ? _topTier.Value() : *found;
}

std::shared_ptr<RewardMilestone> TierRewardsModel::GetMilestoneByAmount(std::int64_t points) const {
  const auto tier = GetTierByAmount(points);
  if (!tier) return nullptr;
  // Finds the first milestone above the points, so the one before it is the highest reached. If
  // the tier has none, the last milestone of the tier before is taken: with 999 ending one tier
  // and 2000 first in the next, 1500 gives 999.
  const auto next = std::ranges::upper_bound(tier->Milestones, points, {}, &RewardMilestone::RequiredQSPoints);
  if (next != tier->Milestones.begin()) return *std::prev(next);

  // Not null here, since GetTierByAmount found a tier in it.
  const auto tiers = _rewardTiers.Value();
  const auto position = std::ranges::find(*tiers, tier);
  if (position == tiers->begin()) return nullptr;
  const Milestones& earlier = (*std::prev(position))->Milestones;
  return earlier.empty() ? nullptr : earlier.back();
}

void TierRewardsModel::SetUpgradedTierSeen(int tierId) {
  _store.AddOrUpdateKeyAndValue(TierPlayerPrefsKey, std::to_string(tierId));
}

void TierRewardsModel::SetExtraRewards(const std::shared_ptr<const zarnel::MilestoneRewardsData>& data) {
  if (!data) return;
  const auto tiers = _rewardTiers.Value();
  if (const auto& multiplier = data->MultiplierRewardData; multiplier && tiers) {
    for (const auto& tier : *tiers) {
      for (const auto& each : zarnel::TierExtensions::GetMilestonesWith(*tier, MultipliedTypes(*multiplier))) {
        if (Balance() < each->RequiredQSPoints) each->MilestoneExtraReward = multiplier;
      }
    }
  }
  // Boosts come second and so replace the multiplier where both apply. A boost between two
  // milestones goes to the lower one, and one at 6000 goes to 4999 if that is the last.
  for (const auto& boost : data->BoostedRewardData) {
    const auto milestone = GetMilestoneByAmount(boost->MilestoneValue);
    if (milestone && Balance() < milestone->RequiredQSPoints) milestone->MilestoneExtraReward = boost;
  }
}

void TierRewardsModel::ResetExtraRewards() {
  for (const auto& each : MilestonesAhead()) each->MilestoneExtraReward = nullptr;
}

// Copies the list but not the tiers, so the milestones are sorted inside the shared objects. The
// lookups need this order: they take back() as a tier's highest milestone. The top tier is the
// last one as delivered, before sorting.
void TierRewardsModel::OnTiersReceived(const RewardTierList& tiers) {
  _topTier.Set(tiers.empty() ? nullptr : tiers.back());
  auto sorted = std::make_shared<RewardTierList>(tiers);
  for (const auto& each : *sorted) std::ranges::stable_sort(each->Milestones, {}, &RewardMilestone::RequiredQSPoints);
  std::ranges::stable_sort(*sorted, {}, &RewardTier::From);
  _rewardTiers.Set(std::move(sorted));
  RefreshServerTier();
}

void TierRewardsModel::OnTierIdReceived(std::optional<int> tierId) {
  _serverTierId = tierId;
  RefreshServerTier();
}

// Runs after either event, because tiers and id can arrive in any order. A missing id keeps the
// present tier, while an id that matches no tier sets null.
void TierRewardsModel::RefreshServerTier() {
  const auto tiers = _rewardTiers.Value();
  const auto current = _currentServerTier.Value();
  if (!_serverTierId || !tiers || (current && current->Id == *_serverTierId)) return;
  const auto found = std::ranges::find(*tiers, *_serverTierId, &RewardTier::Id);
  const auto tier = found == tiers->end() ? nullptr : *found;
  if (tier != current) _currentServerTier.Set(tier);  // the property would notify of null after null
}

void TierRewardsModel::OnUncollectedRewardsUpdated() {
  std::set<std::string> milestoneIds;  // the rewards of one milestone share a linked id: the points that it needs
  _countedRewardIds.clear();
  for (const auto& each : _uncollectedRewards.UncollectedRewards()) {
    const bool isOfMilestone =
        each->Source == RewardSourceType::ZarnelMilestone || each->Source == RewardSourceType::ZarnelMilestoneBoost;
    if (each->Collected || !isOfMilestone) continue;
    milestoneIds.insert(each->LinkedId);
    // A numeric linked id shows that the list reaches that milestone: after a fetch at 300 points,
    // "500" raises the limit to 500. Other text counts as 0 and changes nothing.
    _listedPoints = std::max(_listedPoints, TryParseNumber<std::int64_t>(each->LinkedId).value_or(0));
    if (each->Item) _countedRewardIds.insert(each->Item->Id);
  }
  _savedUncollectedCount = static_cast<int>(milestoneIds.size());
  // Must come before CountNewMilestones, which reads the _unlockedMilestonePoints that this call
  // sets.
  SynchroniseCollectedRewards();
  _uncollectedRewardsCount.Set(_savedUncollectedCount + CountNewMilestones(Balance()));
  _uncollectedRewardsCount.SetIsChanged();
  // The collected flags changed inside the shared tiers while the pointer stayed the same, so
  // listeners have to be told explicitly.
  _rewardTiers.SetIsChanged();
}

void TierRewardsModel::SynchroniseCollectedRewards() {
  std::set<int> waitingIds;
  // Takes rewards of every source, unlike the count, so a reward that waits under another source
  // is not marked as collected.
  for (const auto& each : _uncollectedRewards.UncollectedRewards()) {
    if (each->Item) waitingIds.insert(each->Item->Id);
  }
  _unlockedMilestonePoints = 0;
  for (const auto& milestone : MilestonesReachedAt(Balance())) {
    // The list was fetched before the player reached the milestone, for example with the points of another reward.
    const bool isMissing = milestone->RequiredQSPoints > _listedPoints;
    for (const auto& reward : milestone->Rewards)
      reward->SetIsCollected(!isMissing && !waitingIds.contains(reward->Id));
    if (isMissing) continue;
    _unlockedMilestonePoints = std::max(_unlockedMilestonePoints, milestone->RequiredQSPoints);
  }
}

// Bridges the time until the next update. With 2 saved milestones and everything up to 999
// unlocked, a balance of 2100 passes the milestone at 2000 and gives 3.
void TierRewardsModel::OnBalanceChanged(std::int64_t balance) {
  if (balance <= _unlockedMilestonePoints || !_rewardTiers.Value()) return;
  _uncollectedRewardsCount.Set(CountNewMilestones(balance) + _savedUncollectedCount);
}

// Those that the player has just passed, before the backend reports their rewards.
int TierRewardsModel::CountNewMilestones(std::int64_t balance) const {
  return static_cast<int>(std::ranges::count_if(MilestonesReachedAt(balance), [this](const auto& milestone) {
    return milestone->RequiredQSPoints > _unlockedMilestonePoints && HasRewardsToCollect(*milestone) &&
           !IsInSavedCount(*milestone);
  }));
}

// A milestone's rewards can arrive before the balance that reaches it, for example after a return from the background.
bool TierRewardsModel::IsInSavedCount(const RewardMilestone& milestone) const {
  return std::ranges::any_of(milestone.Rewards,
                             [this](const auto& each) { return _countedRewardIds.contains(each->Id); });
}

std::int64_t TierRewardsModel::Balance() const { return _wallet.ServerBalance().Value(); }

TierRewardsModel::Milestones TierRewardsModel::MilestonesReachedAt(std::int64_t balance) const {
  const auto tiers = _rewardTiers.Value();
  if (!tiers) return {};
  Milestones reached;
  for (const auto& tier : *tiers) {
    for (const auto& each : tier->Milestones) {
      if (tier->From <= balance && each->RequiredQSPoints <= balance) reached.push_back(each);
    }
  }
  return reached;
}

TierRewardsModel::Milestones TierRewardsModel::MilestonesAhead() const {
  const auto tiers = _rewardTiers.Value();
  if (!tiers) return {};
  Milestones ahead;
  for (const auto& tier : *tiers) {
    for (const auto& each : tier->Milestones) {
      if (Balance() < each->RequiredQSPoints) ahead.push_back(each);
    }
  }
  return ahead;
}

}  // namespace qs::rewards
