/*
 * Holds what is known of one drip package: two moments fixed at construction and three values that
 * setters fill in later. Times left are worked out from the clock on each call, so they count down
 * without updates.
 */
#pragma once

#include "client/core/utils/timing/time.h"
#include "client/features/shop/drip_package_model.h"

namespace qs::shop {

class ShopDripPackage final : public IQsDripPackage {
 public:
  ShopDripPackage(const utils::ITime& time, DateTime expiry, std::optional<TimeSpan> timeToNextReward)
      : _time(time), _expiry(expiry) {
    // Stores a moment rather than a duration: 2 hours given at 10:00 become 12:00, and a call at
    // 11:30 then returns 30 minutes.
    if (timeToNextReward) _nextReward = time.Now() + *timeToNextReward;
  }

  bool IsReadyToCollect() const override { return _isReadyToCollect; }
  std::optional<TimeSpan> TimeToNextReward() const override {
    return _nextReward ? std::optional(*_nextReward - _time.Now()) : std::nullopt;
  }
  TimeSpan RemainingTime() const override { return _expiry - _time.Now(); }
  std::int64_t InitialCoinAmount() const override { return _initialCoinAmount; }
  std::int64_t DailyCoinAmount() const override { return _dailyCoinAmount; }

  void SetIsReadyToCollect(bool isReady) { _isReadyToCollect = isReady; }
  void SetInitialCoinAmount(std::int64_t amount) { _initialCoinAmount = amount; }
  void SetDailyCoinAmount(std::int64_t amount) { _dailyCoinAmount = amount; }

 private:
  // Held by reference, so the clock must outlive the package.
  const utils::ITime& _time;
  const DateTime _expiry;
  std::optional<DateTime> _nextReward;
  bool _isReadyToCollect = false;
  std::int64_t _initialCoinAmount = 0;
  std::int64_t _dailyCoinAmount = 0;
};

}  // namespace qs::shop
