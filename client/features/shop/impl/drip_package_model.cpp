/*
 * Keeps the player's drip package in step with two sources: the recurring rewards, which describe
 * the package, and the uncollected rewards, which hold the payment that can be collected now.
 * Startup waits for the first uncollected rewards and then loads the package, while Refresh
 * fetches both at once. Either answer may come first, so both paths mark the package as ready when
 * a reward id is known. Collecting uses that id and then looks for the next reward.
 */
#include "client/features/shop/impl/drip_package_model.h"

#include <algorithm>

#include "api/recurrent_rewards/records.h"
#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "base/promise_utils.h"
#include "base/when_all.h"
#include "client/core/app/persistent_store_model_extension.h"
#include "client/core/app/server_time_provider.h"
#include "client/features/rewards/recurring_rewards_service.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/shop/impl/shop_drip_package.h"

namespace qs::shop {

// Raises no event and leaves the stored hot flag as it is.
void DripPackageModel::Reset() {
  _currentDripPackage = nullptr;
  _uncollectedRewardId = std::nullopt;
  _hasFailed = false;
}

std::shared_ptr<IQsDripPackage> DripPackageModel::CurrentDripPackage() const { return _currentDripPackage; }

bool DripPackageModel::IsHot() const {
  // A missing entry counts as hot, so the flag needs no setup for a new player.
  return app::PersistentStoreModelExtension::ReadBool(_persistentStore, IsDripHotKey, true);
}

void DripPackageModel::SetDripPackageAsActive() {
  app::PersistentStoreModelExtension::WriteBool(_persistentStore, IsDripHotKey, false);
}

void DripPackageModel::Startup() {
  const Action onReceived{this, &DripPackageModel::OnUncollectedRewardsReceived};
  _uncollectedRewards.Updated -= onReceived;  // a restart can come before the rewards
  if (_uncollectedRewards.AnyUncollectedRewardsReceived()) return OnUncollectedRewardsReceived();
  _uncollectedRewards.Updated += onReceived;
}

void DripPackageModel::OnUncollectedRewardsReceived() {
  // Handles only the first arrival; later changes come in through Refresh or a collection.
  _uncollectedRewards.Updated -= {this, &DripPackageModel::OnUncollectedRewardsReceived};
  FindUncollectedReward();
  // Nobody waits for this load, but a failure stays in _hasFailed for CatchUp to act on.
  LoadDripPackage().Ignore();
}

std::shared_ptr<IPromise<>> DripPackageModel::Refresh() {
  return ToPromise(WhenAll({FetchUncollectedReward(), LoadDripPackage()}));
}

Task<> DripPackageModel::FetchUncollectedReward() {
  co_await ToTask(_uncollectedRewards.GetUncollectedRewards());
  FindUncollectedReward();
}

// Only a collection makes a package not ready again.
void DripPackageModel::FindUncollectedReward() {
  const auto& rewards = _uncollectedRewards.UncollectedRewards();
  const auto found = std::ranges::find_if(
      rewards, [](const auto& reward) { return reward->Source == api::shared::RewardSourceType::DripPackage; });
  _uncollectedRewardId = found == rewards.end() ? std::nullopt : (*found)->UncollectedRewardId;
  // Does nothing if the package has not loaded yet; Apply then repeats it with the stored id.
  if (_uncollectedRewardId) SetIsReadyToCollect(true);
  DripPackageChanged();
}

Task<> DripPackageModel::CatchUp() {
  if (_hasFailed) co_await LoadDripPackage();
}

Task<> DripPackageModel::LoadDripPackage() {
  _hasFailed = true;  // until the response has arrived
  // If this throws, the line below is skipped and the flag stays true.
  Apply(*co_await _recurringRewards.Update());
  _hasFailed = false;
}

void DripPackageModel::Apply(api::recurrent_rewards::IRecurringRewardsUpdateResponse& response) {
  // An answer without packages leaves null, which means that the player owns none.
  _currentDripPackage = nullptr;
  if (response.DripPackages && !response.DripPackages->empty()) {
    const auto& source = *response.DripPackages->front();
    _currentDripPackage = std::make_shared<ShopDripPackage>(
        _serverTime.Time(), source.ExpiryDate, TimeSpan::FromSeconds(static_cast<double>(source.SecondsToNextReward)));
    for (const auto& each : source.RecurringRewards) {
      // Coins of 500 that recur and 2000 that don't give a daily amount of 500 and an initial one
      // of 2000; other reward types are skipped.
      if (each->Type != api::shared::RewardType::Coins) continue;
      each->Recurring ? _currentDripPackage->SetDailyCoinAmount(each->Amount)
                      : _currentDripPackage->SetInitialCoinAmount(each->Amount);
    }
    // The package object is new and has to be told of a reward found before it was made.
    if (_uncollectedRewardId) SetIsReadyToCollect(true);
    // Written before the event, so that handlers already see IsHot as false.
    SetDripPackageAsActive();
  }
  DripPackageChanged();
}

std::shared_ptr<IPromise<>> DripPackageModel::CollectRecurringReward() {
  if (!_uncollectedRewardId) return FailedPromise("No reward of the drip package waits to be collected");
  SetIsReadyToCollect(false);
  return _uncollectedRewards.CollectRewards({*_uncollectedRewardId})
      ->Then({this, &DripPackageModel::OnRewardCollected});
}

// Those of the days on which the player was away wait behind it.
void DripPackageModel::OnRewardCollected() {
  // A refresh that ended during the request may have set it to true again.
  SetIsReadyToCollect(false);
  FindUncollectedReward();
}

void DripPackageModel::SetIsReadyToCollect(bool isReady) {
  if (_currentDripPackage) _currentDripPackage->SetIsReadyToCollect(isReady);
}

}  // namespace qs::shop
