/*
 * Listens for the two pushes about charms and passes on the rewards in them once the wallets know
 * the new balances. A boosted round brings the player's data along, while a full charge needs a
 * request first. Both paths end in Announce, which raises the event or, without a listener, lets
 * the counters follow at once. Whoever shows the rewards calls SynchroniseRewards afterwards,
 * which also works off the orbs queued by Announce.
 */
#include "client/features/charms/trade/charm_boost_rewards_service.h"

#include <algorithm>
#include <utility>

#include "api/charms/records.h"
#include "client/core/app/catch_up.h"
#include "client/core/network/data_router.h"
#include "client/features/account/user_model.h"
#include "client/features/rewards/reward_type_extensions.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::charms {

using rewards::RewardType;
using rewards::RewardTypeExtensions;

namespace {

bool HasOrbs(const CharmBoostRewardList& rewards) {
  return std::ranges::find(rewards, RewardType::RewardPack, &CharmBoostReward::Type) != rewards.end();
}

}  // namespace

void CharmBoostRewardsService::Initialize() {
  _router.Subscribe<api::charms::ICharmSpinBoostPush>({this, &CharmBoostRewardsService::OnSpinBoosted});
  _router.Subscribe<api::charms::ICharmSocketProgressPush>({this, &CharmBoostRewardsService::OnSocketProgress});
}

void CharmBoostRewardsService::OnSpinBoosted(const std::shared_ptr<api::charms::ICharmSpinBoostPush>& push) {
  const auto rewards = CreateRewards(*push);
  if (rewards.empty()) return;
  // Must precede the announcement, since listeners may read the balance: it already includes these
  // rewards.
  _router.Publish<api::shared::IPlayer>(push->User);
  Announce(rewards);
}

void CharmBoostRewardsService::OnSocketProgress(const std::shared_ptr<api::charms::ICharmSocketProgressPush>& push) {
  auto rewards = CreateRewards(*push);
  // The list moves into the coroutine's own parameter, because this handler returns while the
  // request is still running.
  if (!rewards.empty()) AnnounceWithBalances(std::move(rewards)).Ignore();
}

// This push has no balances, so fetch them first. Announces nothing if that fails.
Task<> CharmBoostRewardsService::AnnounceWithBalances(CharmBoostRewardList rewards) {
  co_await _user.RefreshUser(true, false);
  Announce(rewards);
}

void CharmBoostRewardsService::Announce(const CharmBoostRewardList& rewards) {
  // Adds 1 for a whole list, however many packs it holds, and does so before the event, so that a
  // listener may synchronise from within its handler.
  if (HasOrbs(rewards)) ++_uncountedOrbs;
  if (CharmBoostRewardsReceived.IsEmpty()) return CountUnseenRewards(rewards);
  CharmBoostRewardsReceived(rewards);
}

void CharmBoostRewardsService::CountUnseenRewards(const CharmBoostRewardList& rewards) {
  if (rewards.empty()) return;
  CountOrbs(rewards);
  _catchUp.ShowBalances();
}

// The rewards can be those of several rounds. What the rounds themselves have won may still fly.
void CharmBoostRewardsService::CountOrbs(const CharmBoostRewardList& rewards) {
  if (!HasOrbs(rewards)) return;
  // Two announced rounds leave 2 here, so both are worked off even if the list passed in names a
  // single pack.
  for (; _uncountedOrbs > 0; --_uncountedOrbs) _orbs.UpdateBalance();
  _orbs.ForceSynchroniseDisplayBalance();
}

std::vector<std::shared_ptr<void>> CharmBoostRewardsService::Withhold(const CharmBoostRewardList& rewards) {
  std::vector<std::shared_ptr<void>> withheld;
  for (const auto& each : rewards) {
    if (!RewardTypeExtensions::IsCurrencyType(each.Type)) continue;
    withheld.push_back(_wallets.Withhold(RewardTypeExtensions::GetRewardCurrencyType(each.Type), each.Amount));
  }
  return withheld;
}

void CharmBoostRewardsService::SynchroniseRewards(const CharmBoostRewardList& rewards) {
  CountOrbs(rewards);
  for (const auto& each : rewards) {
    if (!RewardTypeExtensions::IsCurrencyType(each.Type)) continue;
    // The flag makes the counter follow even while its synchronising is switched off.
    _wallets.SynchroniseDisplayBalance(RewardTypeExtensions::GetRewardCurrencyType(each.Type), true);
  }
}

}  // namespace qs::charms
