/*
 * Finds the allocated item that multiplies mission rewards during a charm's boost, and announces
 * what it adds when objectives are completed. Each objective is traced to its daily mission, whose
 * display type selects the item. AnnounceExtras then works out the extras, raises the event and
 * lets the counters follow, while the objective's own rewards are held back. The socket, the items
 * and the server's clock are asked anew each time, so no result is cached here.
 */
#include "client/features/charms/trade/charms_boost_rewards_multiplier_model.h"

#include <algorithm>

#include "api/shared/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/mission_display_type.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/rewards/reward_type_extensions.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::charms {
namespace {

using api::shared::IAllocatedItem;
using rewards::RewardTypeExtensions;

// 0 if the reward is something else than an amount.
std::int64_t AmountOf(const rewards::IReward& reward) {
  const auto* value = dynamic_cast<const api::shared::IValueReward*>(&reward);
  return value ? value->Value : 0;
}

bool Multiplies(const IAllocatedItem& item, rewards::RewardType type) {
  return std::ranges::any_of(item.GetRewardType(), [type](const auto& each) { return each->Type == type; });
}

bool Contains(const missions::Mission& mission, const missions::Objective& objective) {
  return std::ranges::any_of(mission.Objectives,
                             [&](const auto& each) { return each->InstanceId == objective.InstanceId; });
}

}  // namespace

void CharmsBoostRewardsMultiplierModel::Initialize() {
  _missions.ObjectivesCompleted += {this, &CharmsBoostRewardsMultiplierModel::OnObjectivesCompleted};
}

std::shared_ptr<const IAllocatedItem> CharmsBoostRewardsMultiplierModel::GetMissionAllocatedItemRewardMultiplier(
    const std::string& missionDisplayType, bool ignoreEqualOneMultiplier) const {
  // An item that has not expired is not enough: without a running boost in the socket there is no
  // multiplier.
  if (_socket.CharmStatus() != CharmStatusType::InBoostActive) return nullptr;
  const auto now = _serverTime.Time().Now();
  const auto& items = _items.AllocatedItems();
  // Others can run at the same time, such as a frenzy's, which leaves missions alone.
  const auto found = std::ranges::find_if(items, [&](const auto& each) {
    return each->GetItemType() == rewards::AllocatedItemType::RewardMultiplier && each->GetExpireTime() > now &&
           std::ranges::count(each->GetMissionDisplayType(), missionDisplayType) > 0;
  });
  if (found == items.end()) return nullptr;
  // An item without a value does not equal 1.0, so it is returned in either case.
  return ignoreEqualOneMultiplier && (*found)->GetValue() == 1.0 ? nullptr : *found;
}

// A premium mission counts as a daily one, but a boost may leave it out.
void CharmsBoostRewardsMultiplierModel::OnObjectivesCompleted(const missions::ObjectiveList& objectives) {
  for (const auto& each : objectives) {
    const auto& daily = _missions.DailyMissions();
    const auto mission = std::ranges::find_if(daily, [&](const auto& mission) { return Contains(*mission, *each); });
    // An objective that belongs to no daily mission gets no extras.
    if (mission == daily.end()) continue;
    const auto type = (*mission)->DisplayType.value_or(missions::MissionDisplayType::DailyMission);
    // Passes false because an item with a multiplier of 1 can still bring rewards of its own.
    if (const auto item = GetMissionAllocatedItemRewardMultiplier(type, false)) AnnounceExtras(*item, *each);
  }
}

void CharmsBoostRewardsMultiplierModel::AnnounceExtras(const IAllocatedItem& item,
                                                       const missions::Objective& objective) {
  // Only the extras count now. The objective's own rewards have yet to fly to their counters.
  std::vector<std::shared_ptr<void>> withheld;
  for (const auto& each : objective.Rewards) {
    if (!RewardTypeExtensions::IsCurrencyType(each->Type)) continue;
    // If the balance has risen by 2,500 coins, 1,000 of them the objective's own, the counter may
    // move by 1,500 for now. The handles live until this method returns, and so cover the
    // synchronising at its end.
    withheld.push_back(_wallets.Withhold(RewardTypeExtensions::GetRewardCurrencyType(each->Type), AmountOf(*each)));
  }
  CharmBoostRewardList extras;
  const auto add = [&extras](const rewards::IReward& reward, std::int64_t amount) {
    extras.push_back(CharmBoostReward::CreateCurrencyReward(reward.Type, amount));
  };
  for (const auto& each : item.GetRewards()) {
    // The item's own rewards are added in full for each objective, not multiplied. Amounts of 0
    // are left out.
    if (const auto amount = AmountOf(*each)) add(*each, amount);
  }
  for (const auto& each : objective.Rewards) {
    if (!Multiplies(item, each->Type)) continue;
    const auto amount = AmountOf(*each);
    // A missing value compares as less than 1.0, so the dereference below is reached only when
    // there is one.
    if (amount != 0 && item.GetValue() > 1.0) {
      // The base is already in the objective's rewards, hence the minus 1: 2.5 on 1,000 coins adds
      // 1,500. The cast truncates, so 1.2 on 1,000 adds 199, as 1.2 - 1 is a little below 0.2 in
      // binary.
      add(*each, static_cast<std::int64_t>((*item.GetValue() - 1) * static_cast<double>(amount)));
    }
  }
  if (!extras.empty()) BoostRewardsReceived(extras);  // first: a listener can withhold them until it shows them
  for (const auto& each : item.GetRewards()) Synchronise(each->Type);
  for (const auto& each : objective.Rewards) {
    // Types that the item does not multiply are left alone here; their counters move when the
    // objective's rewards arrive.
    if (Multiplies(item, each->Type)) Synchronise(each->Type);
  }
}

// Unlike the rewards of a boosted round, these must not overtake what flies to its counter.
void CharmsBoostRewardsMultiplierModel::Synchronise(rewards::RewardType type) {
  if (!RewardTypeExtensions::IsCurrencyType(type)) return;
  _wallets.SynchroniseDisplayBalance(RewardTypeExtensions::GetRewardCurrencyType(type));
}

}  // namespace qs::charms
