/*
 * Keeps the client's view of the chase and plays its stages. RefreshRewardChase and
 * CollectRewardChase bring in a chase, from which SetChase derives the board and the earlier end
 * time. Events of the item and reward models set the two pending states, a bought stage and an
 * unclaimed prize, which decide where the game resumes. Failures of playing and claiming go
 * through Report, which counts them until a success.
 */
#include "client/features/golden_cases/impl/golden_cases_model.h"

#include <algorithm>

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/core/account/user_service.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/timing/time.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"

namespace qs::golden_cases {
namespace {

using assets::AssetGroups;
using errors::GoldenCasesError;
using rewards::AllocatedItemType;
using rewards::RewardSourceType;

// The offset can lead out of the range of dates: a chase without an end ends at the first of them.
DateTime Earlier(DateTime time, int seconds) {
  // With a wait of 300 seconds, a chase that ends at 12:00 is over for the client at 11:55. An end
  // at tick 0 would become negative and is held at 0.
  const std::int64_t ticks = time.Ticks() - seconds * TimeSpan::kTicksPerSecond;
  return DateTime(std::clamp<std::int64_t>(ticks, 0, DateTime::kMaxTicks), time.Kind());
}

bool IsFromChase(const rewards::IUncollectedReward& reward) {
  return reward.Source == RewardSourceType::RewardChase || reward.Source == RewardSourceType::RewardChasePremium;
}

}  // namespace

void GoldenCasesModel::Initialize() {
  _rewards.Updated += {this, &GoldenCasesModel::OnRewardsUpdated};
  _items.OnItemsUpdated += {this, &GoldenCasesModel::OnItemsUpdated};
  // The count belongs to the player, so another user starts from zero.
  _user.UserChanged += {this, [this] { _failures = 0; }};
}

// Leaves _failures alone: an error restarts the client, and TakeLeftOutVisit could never see two
// failures if the count were lost on the way.
void GoldenCasesModel::Reset() {
  _chase.reset();
  _endTime = {};
  _board.reset();
  _pendingReward.reset();
  _isCaseSelectionPending = false;
}

// Waits for neither task. Their failures bypass Report, so they show no error and don't count for
// TakeLeftOutVisit.
void GoldenCasesModel::Startup() {
  if (!IsFeatureEnabled()) return;
  _bundles.DownloadUntilThere(AssetGroups::GoldenCases, kBundle).Ignore();
  RefreshRewardChase().Ignore();
}

bool GoldenCasesModel::IsFeatureEnabled() const {
  return _flags.IsFeatureEnabled(app::GoldenCasesGracePeriodSettings().Id());
}

bool GoldenCasesModel::CanOpenFromBanner() const {
  return IsFeatureEnabled() &&
         (_bundles.IsBundleCached(AssetGroups::GoldenCases, kBundle) || _bundles.IsAssetBundleLoaded(kBundle));
}

// The check for a chase is needed because SetChase keeps the old end time when the chase is gone.
// A countdown of exactly zero is not yet expired.
bool GoldenCasesModel::IsExpired() const { return !IsFeatureEnabled() || !_chase || FeatureCountdown() < TimeSpan(); }

TimeSpan GoldenCasesModel::FeatureCountdown() const { return _endTime - _serverTime.Time().Now(); }

std::string GoldenCasesModel::CurrentAllocatedItemId() const {
  return _chase && _chase->AllocatedItem ? _chase->AllocatedItem->AllocatedItemId : "";
}

Task<> GoldenCasesModel::LoadAssets(CancellationToken token) {
  return _bundles.LoadBundle(AssetGroups::GoldenCases, kBundle, {}, std::move(token));
}

Task<> GoldenCasesModel::RefreshRewardChase(CancellationToken token) {
  const auto response = co_await _api.RewardChaseGet(token);
  SetChase(response ? response->RewardChase : nullptr);
  // The pending selection depends on both the items and the chase, so a new chase needs the check
  // as much as new items do.
  OnItemsUpdated();
}

// If there is no chase any more, the last board stays, because a screen may still show it.
void GoldenCasesModel::SetChase(Chase chase) {
  _chase = std::move(chase);
  if (!_chase) return;
  const auto grace = _flags.GetSetting<app::GoldenCasesGracePeriodSettings>();
  _endTime = Earlier(_chase->EndTs, grace ? grace->WaitDurationInSeconds : 0);
  _board = GoldenCasesDto::Of(*_chase);
}

Task<> GoldenCasesModel::RefreshGoldenCasesAllocatedItem(CancellationToken token) {
  return ToTask(_items.UpdateAllocatedItems(), std::move(token));
}

Task<Prize> GoldenCasesModel::CollectRewardChase(int chaseId, int stage) {
  Prize won;
  try {
    const auto response = co_await _api.RewardChaseCollectPost(chaseId, stage);
    if (response->CollectedReward) {
      _pendingReward = response->CollectedReward->Reward;
      SetChase(response->RewardChase);
    } else {  // an earlier attempt has played the stage
      // The prize arrives through OnRewardsUpdated, which sets _pendingReward. If none is found,
      // the check below throws.
      co_await ToTask(_rewards.GetUncollectedRewards());
      co_await RefreshRewardChase();
    }
    if (!_pendingReward || !_pendingReward->Item) throw InvalidOperationException("There is no prize");
    // Keeps the prize in a local, because the updates requested below can replace _pendingReward
    // before this method returns.
    won = _pendingReward;
  } catch (...) {
    Report(GoldenCasesError::CollectRewardChaseCollectionError, std::current_exception());
  }
  if (!won) co_return nullptr;

  _failures = 0;
  _rewards.GetUncollectedRewards();  // the lobby offers the prize if the screen closes before it is claimed
  const Task<> refresh = RefreshGoldenCasesAllocatedItem();
  refresh.Ignore();
  // The prize is won whatever becomes of this refresh, so its failure is looked at afterwards and
  // not reported.
  co_await refresh.Ended();
  // The backend has used up the item, even if it can't say so. Otherwise the next stage would count as paid.
  if (refresh.Failure()) _items.RemoveAllItems(AllocatedItemType::RewardChaseUnlock);
  co_return won;
}

Task<> GoldenCasesModel::CollectRewardChaseRewards(Prize prize, Vector3 buttonPosition, CancellationToken token) {
  try {
    // Passes on only the source of the prize, which must not be null: a null pointer here is not
    // an exception that the catch could handle.
    co_await _collection.RefreshAndCollectRewards(prize->Source, buttonPosition, nullptr, std::move(token), false);
    _failures = 0;
  } catch (...) {
    Report(GoldenCasesError::GoldenCasesRewardCollectionError, std::current_exception());
  }
}

void GoldenCasesModel::Report(const errors::CataloguedError& error, std::exception_ptr failure) {
  // Cancelling is not a failure of the game and leaves the count as it is. The check comes first
  // because the next line moves the exception away.
  if (!IsCancellation(failure)) ++_failures;
  _errors.Report(error().CloneWithException(std::move(failure)), _restarts.RestartAction());
}

// An item that pays for the current stage stays until the stage is played.
void GoldenCasesModel::OnItemsUpdated() {
  _isCaseSelectionPending =
      _chase && std::ranges::any_of(_items.AllocatedItems(), [id = CurrentAllocatedItemId()](const auto& each) {
        // The id must match as well, so an item for another stage does not count as payment for
        // this one.
        return each->GetItemType() == AllocatedItemType::RewardChaseUnlock && each->GetAllocatedItemId() == id;
      });
}

void GoldenCasesModel::OnRewardsUpdated() {
  const auto& rewards = _rewards.UncollectedRewards();
  const auto prize = std::ranges::find_if(rewards, [](const auto& each) { return IsFromChase(*each); });
  // Without a chase prize in the list this becomes null, which ends CaseRevealPending once the
  // prize is claimed.
  _pendingReward = prize == rewards.end() ? nullptr : *prize;
}

}  // namespace qs::golden_cases
