/*
 * Turns the player's missions, allocated items and trade actions into the state of one progress
 * pack. A mission update first picks the pack and its token ids, then fetches the trade actions in
 * the background; only then can the pack become valid. An item update recomputes just what can be
 * claimed from the trade actions already held. A trade marks its tokens as spent before it asks
 * the backend and takes the marks away once the item list has caught up.
 */
#include "client/features/missions/progress_pack/impl/mission_progress_pack_model.h"

#include <algorithm>
#include <utility>

#include "api/shared/records.h"
#include "api/trade/records.h"
#include "base/completion_source.h"
#include "base/promise_bridge.h"
#include "client/core/app/catch_up.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/account/player_info_storage.h"
#include "client/features/lobby/offers/player_level_name_decipher.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/progress_pack/impl/mission_progress_pack_actions_service.h"
#include "client/features/missions/progress_pack/progress_pack_tokens.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/wallet/balance_math.h"

namespace qs::missions {
namespace {

constexpr std::string_view kFeatureFlag = "mission_pack";
constexpr std::string_view kPaymentToken = "mission_pack_payment";

// Repeated ids are kept. Two objectives that both grant token 7 give {7, 7}, which the single map
// entry for 7 can never match in HasValidConfiguration.
std::vector<std::int64_t> TokenIdsOf(const Mission& pack) {
  std::vector<std::int64_t> ids;
  for (const auto& objective : pack.Objectives) {
    const auto granted = ProgressPackTokens::IdsOf(*objective);
    ids.insert(ids.end(), granted.begin(), granted.end());
  }
  return ids;
}

// Looks at the first target only. The test for emptiness must come first, because front() needs an
// element.
bool HasTargetValue(const std::shared_ptr<Objective>& objective) {
  return !objective->Targets.empty() && objective->Targets.front()->TargetValue;
}

}  // namespace

void MissionProgressPackModel::Initialize() {
  _allocatedItems.OnItemsUpdated += {this, &MissionProgressPackModel::OnAllocatedItemsUpdated};
  _missions.MissionsUpdatedPreprocess += {this, &MissionProgressPackModel::OnMissionUpdated};
  _missions.ObjectivesCompleted += {this, &MissionProgressPackModel::OnObjectivesCompleted};
}

void MissionProgressPackModel::Reset() {
  _pack.reset();
  _tokenIds.clear();
  _wasCompleted = false;
  _hasTargets = false;
  _tradeActions.clear();
  _hasRewards = false;
  _totalCoins = 0;
  // A finished task, so that whoever awaits RunningUpdate after a reset goes on at once.
  _runningUpdate = Task<>::FromResult();
  _claimableTokenIds.clear();
  _spentTokenIds.clear();
  _isPaid = false;
}

bool MissionProgressPackModel::IsFeatureEnabled() const { return _featureFlags.IsFeatureEnabled(kFeatureFlag); }

bool MissionProgressPackModel::HasValidProgressPack() const {
  // The test of _pack must stay ahead of EndTime, which dereferences it. At the exact end time the
  // pack is no longer valid.
  return IsFeatureEnabled() && _pack && HasValidConfiguration() && Now() < EndTime();
}

bool MissionProgressPackModel::HasValidConfiguration() const {
  // _tradeActions holds at most one entry for each token of the pack, so equal sizes mean that no
  // token lacks its trade. Tokens {7, 8, 9} with trades for 7 and 8 give 2 against 3, and the pack
  // is not shown. The first test rejects a pack without tokens, where 0 would equal 0.
  return !_tradeActions.empty() && _tradeActions.size() == _tokenIds.size() && _hasRewards && _hasTargets;
}

bool MissionProgressPackModel::ShouldShowProgressPack() const {
  return HasValidProgressPack() && !IsProgressPackCompleted();
}

bool MissionProgressPackModel::IsProgressPackCompleted() const {
  return _pack && MissionExtensions::IsComplete(_pack) && _claimableTokenIds.empty();
}

bool MissionProgressPackModel::ShouldShowReminder() const {
  const auto reminder = ReminderTime();
  return reminder && *reminder <= Now() && ShouldShowProgressPack();
}

// The earliest date stands for a time that the backend left out.
std::optional<DateTime> MissionProgressPackModel::ReminderTime() const {
  const auto reminder = _pack ? _pack->ReminderTimestampBeforeMissionEnd : std::nullopt;
  return reminder == DateTime::kMin ? std::nullopt : reminder;
}

bool MissionProgressPackModel::IsVipPlayer() const {
  return lobby::PlayerLevelNameDecipher::IsSpecialPlayer(_playerInfo.VipCategory().Value());
}

MissionProgressPackModel::RewardsByToken MissionProgressPackModel::GetRewardsForTradedMissionObjectives() const {
  RewardsByToken rewards;
  for (const std::int64_t each : _tokenIds) {
    const auto action = _tradeActions.find(each);
    if (action != _tradeActions.end()) rewards.insert({each, action->second->Rewards});
  }
  return rewards;
}

bool MissionProgressPackModel::HasMissionObjectiveAllocatedItem(std::int64_t tokenId) const {
  // A spent token counts as gone even while the item list still has it, so it is not offered a
  // second time.
  return !_spentTokenIds.contains(tokenId) &&
         std::ranges::any_of(_allocatedItems.AllocatedItems(),
                             [&](const auto& item) { return ProgressPackTokens::IdOf(*item) == tokenId; });
}

bool MissionProgressPackModel::IsLastRemainingObjectiveRewardToCollect(std::int64_t tokenId) const {
  // The list must hold this token and nothing else: {7} matches token 7, {7, 8} does not.
  return _pack && MissionExtensions::IsComplete(_pack) && _claimableTokenIds == std::vector{tokenId};
}

// The countdown starts when the backend sets its end, or when the mission itself ends before a full countdown would.
bool MissionProgressPackModel::CanUpdateTimer() const {
  return !_pack || !_pack->CompletionTimeEnabled || _pack->CompletionEndTime ||
         _pack->EndTime - Now() < _pack->CompletionDuration;
}

TimeSpan MissionProgressPackModel::GetTimeLeft() const {
  if (!_pack) return {};
  // With a duration of 48 hours, a mission that ends in 72 hours shows a fixed 48. One that ends
  // in 30 hours counts down from 30, since EndTime falls back to the mission's end.
  return CanUpdateTimer() ? EndTime() - Now() : _pack->CompletionDuration;
}

// Until the countdown starts, the pack ends with its mission.
DateTime MissionProgressPackModel::EndTime() const {
  return _pack->CompletionTimeEnabled ? _pack->CompletionEndTime.value_or(_pack->EndTime) : _pack->EndTime;
}

DateTime MissionProgressPackModel::Now() const { return _serverTime.Time().Now(); }

Task<rewards::UncollectedRewardList> MissionProgressPackModel::TradeObjectiveAllocatedItemForRewards(
    std::vector<std::int64_t> tokenIds, CancellationToken token) {
  std::vector<std::int64_t> unspent;
  for (const std::int64_t each : tokenIds) {
    // The mark is set before the first wait, so a second request for the same token finds it
    // taken, and so does a repeated id in this list. If only 7 has a trade, {7, 7, 9} leaves {7}.
    // Unknown tokens are dropped before they could be marked.
    if (_tradeActions.contains(each) && _spentTokenIds.insert(each).second) unspent.push_back(each);
  }
  if (unspent.empty()) co_return {};
  co_return co_await ToTask(ToPromise(Trade(std::move(unspent), token)), token);
}

// Continues when the caller cancels, because the backend trades the tokens all the same.
Task<rewards::UncollectedRewardList> MissionProgressPackModel::Trade(std::vector<std::int64_t> tokenIds,
                                                                     CancellationToken caller) {
  // The action ids are collected before the first wait, because a mission update can clear
  // _tradeActions during one.
  std::vector<int> actionIds;
  for (const std::int64_t each : tokenIds) actionIds.push_back(_tradeActions.at(each)->Id);
  const auto trade = _actions.Trade(std::move(actionIds));
  // Waits for the end, not for the result, so that a failed trade also passes through the steps
  // below. Its outcome reaches the caller in the last line.
  co_await trade.Ended();
  const auto refresh = trade.IsFailed() ? Task<>::FromResult() : ToTask(_allocatedItems.UpdateAllocatedItems());
  refresh.Ignore();
  co_await refresh.Ended();
  // After a failed trade there was no refresh that could fail, so its tokens are released for
  // another attempt. If the refresh failed, the item list may still show traded tokens, and their
  // marks stay until Reset.
  if (!refresh.IsFailed()) {
    for (const std::int64_t each : tokenIds) _spentTokenIds.erase(each);
  }
  // The marks have changed since the items were last evaluated, so a token that was released and
  // is still held becomes claimable again.
  SetUncollectedRewards();
  if (caller.IsCancelled()) _catchUp.FetchEverything();  // no popup shows the rewards
  co_return trade.Result();
}

Task<rewards::UncollectedRewardList> MissionProgressPackModel::ClaimAllCompletedObjectiveRewards(
    CancellationToken token) {
  return TradeObjectiveAllocatedItemForRewards(_claimableTokenIds, std::move(token));
}

// A pack that has ended while the player paid for it has more time now.
Task<> MissionProgressPackModel::UpdateProgressPackAllocatedItems() {
  const Task<> items = ToTask(_allocatedItems.UpdateAllocatedItems());
  items.Ignore();  // the pack must come back also if they fail
  if (!HasValidProgressPack()) {
    co_await _missions.GetMissions();
    // GetMissions alone is not enough: the trade actions arrive in the update that the missions
    // set off, and the pack is not valid without them.
    co_await RunningUpdate();
  }
  co_await items;
}

void MissionProgressPackModel::OnMissionUpdated() {
  // Must come before UpdateRewards, which keeps only the trades that cost one of the new
  // _tokenIds.
  SetProgressPack();
  Spawn(UpdateRewards());
}

void MissionProgressPackModel::SetProgressPack() {
  _pack = GetActiveProgressPack();
  if (_pack && IsFeatureEnabled() && EndTime() < Now()) _pack = nullptr;
  const auto former = std::exchange(_tokenIds, _pack ? TokenIdsOf(*_pack) : std::vector<std::int64_t>());
  // With unchanged ids the old trades stay, so the pack remains valid while they are fetched
  // again. The comparison includes the order of the ids.
  if (_tokenIds != former) _tradeActions.clear();  // they belong to another pack
  _wasCompleted = MissionExtensions::IsComplete(_pack);
  // This also holds for a pack without objectives, which HasValidConfiguration then rejects for
  // its lack of trades.
  _hasTargets = _pack && std::ranges::all_of(_pack->Objectives, HasTargetValue);
}

std::shared_ptr<Mission> MissionProgressPackModel::GetActiveProgressPack() const {
  const DateTime now = Now();
  // If several packs are available, the first in the list wins.
  const auto found = std::ranges::find_if(_missions.AllMissions(), [now](const auto& mission) {
    return MissionExtensions::IsProgressPack(mission) && MissionExtensions::IsMissionAvailable(mission, now);
  });
  return found == _missions.AllMissions().end() ? nullptr : *found;
}

Task<> MissionProgressPackModel::UpdateRewards() {
  const CompletionSource<> update;
  // Replaced before any work starts, so that callers of RunningUpdate wait for the latest update.
  _runningUpdate = update.GetTask();
  try {
    // Having no pack counts as up to date, so listeners also hear that a pack has gone. After a
    // failed request they hear nothing.
    const bool isUpToDate = !IsFeatureEnabled() || !_pack || co_await LoadTradeActions();
    if (isUpToDate) {
      SetUncollectedRewards();
      ProgressPackUpdated();
    }
  } catch (...) {
    // Those who wait must be released on failure too, or they would wait forever. They see a
    // normal end; the exception goes only to the caller of UpdateRewards.
    update.TrySetResult();
    throw;
  }
  update.TrySetResult();
}

// Returns false if the request failed. The next one follows with the missions.
Task<bool> MissionProgressPackModel::LoadTradeActions() {
  const auto fetched = co_await _actions.GetTradeActions();
  if (!fetched) co_return false;
  // From here on a malformed answer leaves the pack without trades and so not valid, whereas a
  // failed request has kept the old ones.
  _tradeActions.clear();
  _totalCoins = 0;

  TradeActionsByToken byToken;
  bool hasRewards = true;
  std::int64_t coins = 0;
  for (const auto& action : *fetched) {
    for (const auto& cost : action->Costs) {
      if (!cost->Value) throw Exception(Format("The trade action {0} has a cost without an item", action->Id));
      const std::int64_t id = cost->Value->AllocatedItemId;
      // Tokens of other packs are ignored. A trade that costs two of this pack's tokens is entered
      // under both.
      if (std::ranges::count(_tokenIds, id) > 0 && !byToken.insert({id, action}).second) {
        throw Exception(Format("Several trade actions cost the token {0}", id));
      }
    }
    // One trade without rewards is enough to make the whole pack invalid. Both this test and the
    // coins cover each fetched action, also one that costs none of the pack's tokens.
    hasRewards = hasRewards && !action->Rewards.empty();
    for (const auto& reward : action->Rewards) {
      if (reward->Type == rewards::RewardType::Coins) {
        coins = wallet::Plus(coins, rewards::RewardExtensions::GetAmount(reward));
      }
    }
  }
  _tradeActions = std::move(byToken);
  _hasRewards = hasRewards;
  _totalCoins = coins;
  co_return true;
}

void MissionProgressPackModel::SetUncollectedRewards() {
  if (!IsFeatureEnabled() || !_pack) return;
  _isPaid = false;
  _claimableTokenIds.clear();
  for (const auto& [id, action] : _tradeActions) {
    bool isClaimable = false;
    // The payment item and the tokens are both costs of a trade. If a trade costs token 7 and the
    // payment item, holding only the latter sets _isPaid, and holding 7 makes the trade claimable,
    // paid or not. LoadTradeActions has rejected costs without a value, so the pointer can be used
    // here.
    for (const auto& cost : action->Costs) {
      if (!HasMissionObjectiveAllocatedItem(cost->Value->AllocatedItemId)) continue;
      (cost->Value->InternalName == kPaymentToken ? _isPaid : isClaimable) = true;
    }
    if (isClaimable) _claimableTokenIds.push_back(id);
  }
}

void MissionProgressPackModel::OnAllocatedItemsUpdated() {
  SetUncollectedRewards();
  ProgressPackUpdated();
}

void MissionProgressPackModel::OnObjectivesCompleted(const ObjectiveList& completed) {
  // _wasCompleted dates from the last mission update, so the objective that completes the pack
  // still gets through. Later ones are ignored once all rewards are collected.
  if (!IsFeatureEnabled() || !_pack || (_wasCompleted && IsProgressPackCompleted())) return;
  const auto found = std::ranges::find_if(completed, [this](const auto& objective) {
    return MissionExtensions::GetObjectiveById(_pack, objective->InstanceId) != nullptr;
  });
  if (found == completed.end()) return;
  // Not awaited: ObjectiveCompleted is raised without waiting for the new token, which
  // OnAllocatedItemsUpdated picks up later. Only the first matching objective is announced.
  _allocatedItems.UpdateAllocatedItems();
  ObjectiveCompleted(*found);
}

}  // namespace qs::missions
