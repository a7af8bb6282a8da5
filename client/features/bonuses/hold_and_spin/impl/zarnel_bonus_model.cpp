/*
 * Turns each new bonus record into the data that the views bind to, and keeps two alarms for it:
 * one for the end of the wait and one for the next change of the skip price. When the wait ends,
 * the model raises the count itself and asks for a refresh. SetBonusData is the one place where
 * the data is replaced, so the count and the wait alarm follow it.
 */
#include "client/features/bonuses/hold_and_spin/impl/zarnel_bonus_model.h"

#include <algorithm>
#include <utility>

#include "api/bonuses/records.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/time_manager.h"
#include "client/features/bonuses/hold_and_spin/zarnel_bonus_service.h"
#include "client/features/bonuses/timed_bonus_data.h"

namespace qs::bonuses {
namespace {

// With 6 seconds left a skip is still sent; with 5 or fewer it completes without a request.
const TimeSpan kLastMoment = TimeSpan::FromSeconds(5);

}  // namespace

// The listener is also called at once, so a bonus that the service already holds is taken over
// here.
ZarnelBonusModel::ZarnelBonusModel() { _bonusService.Bonus().AddListenerAndCallIt({this, &ZarnelBonusModel::OnBonus}); }

void ZarnelBonusModel::Reset() {
  // Forgotten so that the same record is accepted again after a reset.
  _previousBonus = nullptr;
  _isCollectionInProgress.Set(false);
  _stackLimitStatus.Set(LimitStatus::LimitIsNotReached);
  _timeManager.RemoveAlarm({this, &ZarnelBonusModel::OnPriceStep});
  SetBonusData(nullptr);
}

void ZarnelBonusModel::OnBonus(std::shared_ptr<api::bonuses::IZarnelBonus> bonus) {
  if (!bonus) return SetBonusData(nullptr);
  // Compares pointers. A record that was already handled is ignored, so it cannot undo a count
  // raised since.
  if (std::exchange(_previousBonus, bonus) == bonus) return;
  // A full stack keeps its status, so LimitJustReached survives the refresh that confirms it.
  if (bonus->StackCount < bonus->MaxBonusStackCount) _stackLimitStatus.Set(LimitStatus::LimitIsNotReached);
  _timeManager.RemoveAlarm({this, &ZarnelBonusModel::OnPriceStep});
  SetBonusData(std::make_shared<StackedTimedBonusData>(StackedTimedBonusData{
      .TypeString = bonus->Type,
      .ExpirationDate = bonus->ExpirationDate,
      .RecurrenceInterval = bonus->RecurrenceInterval,
      .UnlockCost = bonus->SkipCooldownCosts.empty() ? 0 : FollowPrice(bonus->ExpirationDate),
      .StackCount = bonus->StackCount,
      .MaxBonusStackCount = bonus->MaxBonusStackCount,
  }));
}

void ZarnelBonusModel::SetBonusData(std::shared_ptr<StackedTimedBonusData> data) {
  // Must come first, because TimeToNextReward reads the expiration date from this property. A date
  // in the past sets no alarm, which keeps a raised count from raising itself again.
  _bonusData.Set(data);
  _stackCount.Set(data ? data->StackCount : 0);
  _timeManager.RemoveAlarm({this, &ZarnelBonusModel::OnBonusReady});
  const TimeSpan left = TimeToNextReward();
  if (left > TimeSpan()) _timeManager.AddAlarm(left, {this, &ZarnelBonusModel::OnBonusReady});
}

bool ZarnelBonusModel::IsStackFull() const {
  // Judges by the backend's latest record, not by the raised count.
  return _previousBonus && _previousBonus->StackCount >= _previousBonus->MaxBonusStackCount;
}

void ZarnelBonusModel::IncrementStackCount(int count) {
  const auto current = _bonusData.Value();
  if (!current) return;
  if (count > 0) {
    const std::int64_t limit = current->MaxBonusStackCount;
    // Summed in 64 bits so that a large count cannot overflow. With 2 of 3 stacked, adding 1 gives
    // 3 and LimitJustReached; with 3 of 3 the status is LimitAlreadyReached and the count stays 3.
    const std::int64_t sum = std::int64_t{current->StackCount} + count;
    _stackLimitStatus.Set(current->StackCount >= limit ? LimitStatus::LimitAlreadyReached
                          : sum >= limit               ? LimitStatus::LimitJustReached
                                                       : LimitStatus::LimitIsNotReached);
    // A copy, so that the property receives a new pointer and holders of the old data see no
    // change.
    const auto data = std::make_shared<StackedTimedBonusData>(*current);
    data->StackCount = static_cast<int>(std::min(sum, limit));
    data->UnlockCost = 0;
    SetBonusData(data);
  }
  _bonusService.RefreshBonuses();
}

void ZarnelBonusModel::OnPriceStep() {
  const auto data = _bonusData.Value();
  if (!data) return;
  // Changes the shared data in place. The property still holds the same pointer, so
  // DiamondSkipCostUpdate has to tell the listeners.
  data->UnlockCost = FollowPrice(data->ExpirationDate);
  DiamondSkipCostUpdate();
}

std::int64_t ZarnelBonusModel::FollowPrice(DateTime expirationDate) {
  const TimeSpan left = expirationDate - DateTime::UtcNow();
  if (left <= TimeSpan()) return 0;
  const int nextStep = _bonusService.GetTimeOfNextStep(left.TotalSeconds());
  // The next step is given as time left, not as a delay. With 100 seconds left and a step at 90,
  // the alarm is due in 10 seconds.
  _timeManager.AddAlarm(left - TimeSpan::FromSeconds(nextStep), {this, &ZarnelBonusModel::OnPriceStep});
  return _bonusService.GetUnlockBonusDiamondValue(static_cast<int>(left.TotalSeconds()));
}

Task<std::shared_ptr<const ZarnelBonusCollectionResult>> ZarnelBonusModel::BeginCollection() {
  // Stays set when the task ends, even by a failure, until EndCollection or Reset clears it.
  _isCollectionInProgress.Set(true);
  return _bonusService.Collect();
}

TimeSpan ZarnelBonusModel::TimeToNextReward() const {
  const auto data = _bonusData.Value();
  // Negative once the wait is over, and zero without data.
  return data ? data->ExpirationDate - DateTime::UtcNow() : TimeSpan();
}

bool ZarnelBonusModel::IsDiamondTradeEnabled() const {
  return _featureFlags.IsFeatureEnabled(app::FeatureFlags::ShowDiamonds);
}

std::int64_t ZarnelBonusModel::GetUnlockBonusDiamondValue() const {
  const auto data = _bonusData.Value();
  return data && IsDiamondTradeEnabled() ? data->UnlockCost : 0;
}

// A request that arrives after the end of the wait would skip the next one, which costs more.
Task<> ZarnelBonusModel::SkipBonusCooldownTime() {
  if (TimeToNextReward() > kLastMoment) co_await _bonusService.SkipBonusCoolDownTime();
}

}  // namespace qs::bonuses
