/*
 * Holds the current out-of-coins bonus and the reward last collected from it, and answers
 * questions about both. _bonus is filled when the bonus service reports new data. A request for
 * help therefore only asks the backend and starts a refresh, and the new bonus comes in through
 * that same update. Collecting clears _bonus.
 */
#include "client/features/offers/out_of_coins/impl/out_of_coins_model.h"

#include <utility>

#include "api/bonuses/records.h"
#include "base/format.h"
#include "base/log/log.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/bonuses/bonus_type.h"
#include "client/features/offers/free_spin_service.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/rewards/reward_types.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/player/free_spin_provider.h"
#include "client/features/slots/services/free_spin_model.h"

namespace qs::offers {

using api::bonuses::IOutOfCoinsBonus;
using bonuses::BonusSubTypes;
using bonuses::BonusType;

void OutOfCoinsModel::Initialize() {
  _bonusService.BonusDataUpdated += {this, &OutOfCoinsModel::OnBonusDataUpdated};
  _freeSpinUpdates.Updated += {this, &OutOfCoinsModel::OnFreeSpinUpdated};
}

// The next player may have another game account.
void OutOfCoinsModel::Reset() {
  _bonus = nullptr;
  _reward = nullptr;
}

void OutOfCoinsModel::OnBonusDataUpdated() {
  const auto bonus = _bonusService.GetBonus(BonusType::OutOfCoinsBonus, BonusSubTypes::DefaultBonusSubType);
  // Gives null both for a missing bonus and for one of another type, so an outdated bonus is not
  // kept.
  _bonus = std::dynamic_pointer_cast<IOutOfCoinsBonus>(bonus);
  if (!_bonus) Log::Debug(this, "OutOfCoinsBonus is null");
  OnOutOfCoinsBonusUpdated();
}

std::vector<std::shared_ptr<api::bonuses::IOutOfCoinsAttempt>> OutOfCoinsModel::WheelAttempts() const {
  // Without a bonus or its configuration the list is empty, so callers need no null check of their
  // own.
  if (!_bonus || !_bonus->VarConfiguration) return {};
  return _bonus->VarConfiguration->Attempts;
}

std::vector<std::shared_ptr<api::shared::IReward>> OutOfCoinsModel::Rewards() const {
  if (!_bonus || !_bonus->VarConfiguration) return {};
  return _bonus->VarConfiguration->Rewards;
}

std::shared_ptr<const api::shared::IAllocatedItem> OutOfCoinsModel::FreeSpinToken() const {
  return _freeSpins.CurrentFreeSpin();
}

bool OutOfCoinsModel::IsOutOfCoinsBonusReady() const { return _bonus && _bonus->ReadyToCollect; }

bool OutOfCoinsModel::IsOutOfCoinsBonusCollectionEnabled() const {
  // The ready check has to come first, because it also makes sure that _bonus is not null before
  // it is read here.
  return IsOutOfCoinsBonusReady() && !_bonus->UnclaimedStatus;
}

bool OutOfCoinsModel::IsFeatureEnabled() const { return _featureFlags.IsFeatureEnabled(FreeSpinsFlag); }

bool OutOfCoinsModel::IsOutOfCoinsV3Enabled() const {
  // Only this one variant turns V3 on. Any other counts as off.
  return app::AbTestExtension::GetAbTestVariantByKey(_abTests.ABTests(), FreeCoinsExperiment) == EnabledVariant;
}

// The lobby is simply the absence of an active game session.
bool OutOfCoinsModel::IsLobby() const { return !_gameSession.IsActive(); }

bool OutOfCoinsModel::CanApplyFreeSpin() const { return _freeSpins.CanApplyFreeSpin(); }

bool OutOfCoinsModel::CanRequestFreeCoins() const {
  // A free spin that can be shown takes precedence: as long as there is one, this is false.
  return IsFeatureEnabled() && IsOutOfCoinsV3Enabled() && !CanShowFreeSpin();
}

void OutOfCoinsModel::CreateFreeSpinToken() {
  // Relies on the reward that CollectFreeSpinBonus stores, so it has to be called after that.
  // Other kinds of reward leave the allocated items alone.
  if (rewards::TypeOf(_reward) == rewards::RewardType::AllocatedItem) _allocatedItems.UpdateAllocatedItems();
}

Task<> OutOfCoinsModel::RequestFreeSpin(CancellationToken cancellationToken) {
  co_await _freeSpinService.RequestFreeSpin();
  // Reached only if the request succeeded. A failure goes to the caller, and nothing is refreshed.
  RefreshOutOfCoinsBonus(std::move(cancellationToken));
}

Task<> OutOfCoinsModel::RequestFreeCoins(CancellationToken cancellationToken) {
  co_await _freeSpinService.RequestFreeCoins();
  RefreshOutOfCoinsBonus(std::move(cancellationToken));
}

void OutOfCoinsModel::RefreshOutOfCoinsBonus(CancellationToken cancellationToken) {
  // Spawned and not awaited, so a request finishes without waiting for the new bonus list. The
  // token applies to this refresh, not to the request before it.
  Spawn(_bonusService.RefreshBonuses(std::move(cancellationToken)));
}

// Returns null if the response names no bonus.
Task<std::shared_ptr<api::bonuses::IBonus>> OutOfCoinsModel::Collect(CancellationToken cancellationToken) {
  const auto response = co_await _bonusService.CollectBonuses({BonusType::OutOfCoinsBonus}, cancellationToken);
  // Covers a null response, a null list and an empty one, since front() must not be called on an
  // empty list.
  const bool hasBonus = response && response->Bonuses && !response->Bonuses->empty();
  co_return hasBonus ? response->Bonuses->front() : nullptr;
}

Task<std::int64_t> OutOfCoinsModel::CollectFreeCoinsBonus(CancellationToken cancellationToken) {
  const auto bonus = co_await Collect(cancellationToken);
  try {
    co_await _bonusService.RefreshBonuses(cancellationToken);
  } catch (const OperationCancelledException&) {
    // A cancellation ends the method here instead of being logged as a failed refresh, so this
    // handler has to stand before the broader one.
    throw;
  } catch (const std::exception& failure) {  // the player has the coins all the same
    Log::Warn(this, "The bonuses were not refreshed: {0}", failure.what());
  }
  _bonus = nullptr;  // until the next list arrives
  // Checked only now, so that the refresh and the reset take place even if the response named no
  // bonus.
  if (!bonus) throw InvalidOperationException(Format(CollectionFailed, NoBonus));
  OnOutOfCoinsBonusUpdated();
  co_return bonus->Amount;
}

Task<std::shared_ptr<api::shared::IReward>> OutOfCoinsModel::CollectFreeSpinBonus(CancellationToken cancellationToken) {
  // A null result and a bonus of another type both lead to the NoBonus error below.
  const auto bonus = std::dynamic_pointer_cast<IOutOfCoinsBonus>(co_await Collect(std::move(cancellationToken)));
  // Cleared before the checks, so that the old bonus no longer counts as ready even if one of them
  // throws.
  _bonus = nullptr;
  if (!bonus) throw InvalidOperationException(Format(CollectionFailed, NoBonus));
  if (bonus->CollectedPrizes.empty()) throw InvalidOperationException(Format(CollectionFailed, NoReward));
  // If there are several prizes, the first one is kept and returned. It is stored before the
  // update below, so that whatever reacts to that finds the new reward in place.
  _reward = bonus->CollectedPrizes.front();
  OnOutOfCoinsBonusUpdated();
  co_return _reward;
}

}  // namespace qs::offers
