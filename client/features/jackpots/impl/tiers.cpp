/*
 * Computes the amount a jackpot tier shows while it climbs from one backend value to the next.
 * UpdateTicker stores the new value and the interval to climb, and GetTickerValue derives the
 * shown amount from the updater's progress at each call, so the tier needs no timer of its own.
 * Stored values are unscaled; a multiplier is applied only on reading.
 */
#include "client/features/jackpots/impl/tiers.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/features/jackpots/impl/ticker_update.h"
#include "client/features/jackpots/impl/ticker_updater.h"
#include "client/features/jackpots/jackpot_type.h"

namespace qs::jackpots {
namespace {

// Amounts come from the backend and may be of any size. Signed overflow is undefined, so these wrap around.
std::int64_t WrappingProduct(std::uint64_t a, std::uint64_t b) { return static_cast<std::int64_t>(a * b); }
std::int64_t WrappingSum(std::uint64_t a, std::uint64_t b) { return static_cast<std::int64_t>(a + b); }
std::int64_t WrappingDifference(std::uint64_t a, std::uint64_t b) { return static_cast<std::int64_t>(a - b); }

}  // namespace

JackpotTier::JackpotTier(std::shared_ptr<const JackpotTickerUpdater> ticker, Definition definition)
    : _ticker(std::move(ticker)),
      _definition(std::move(definition)),
      _isTickable(_definition.Type != JackpotType::Sap && _definition.Type != JackpotType::Fixed),
      _startingFund(_definition.StartingFund) {}

std::int64_t JackpotTier::GetTickerValue(std::int64_t multiplier) const {
  if (!_isTickable) return WrappingProduct(multiplier, _currentValue);
  // Single precision, so a large range climbs in coarse steps. The largest ranges round up to 2^63, which does not fit.
  const float range = static_cast<float>(WrappingProduct(multiplier, _intervalRange));
  // With a start of 1000, a range of 500, a multiplier of 2 and a progress of 0.5, this gives 500,
  // and the result is 500 + 2000 = 2500.
  const float climbed = std::ceil(_ticker->Progress() * range);
  return WrappingSum(climbed < 0x1p63f ? static_cast<std::int64_t>(climbed) : INT64_MAX,
                     WrappingProduct(multiplier, _intervalStart));
}

void JackpotTier::UpdateTicker(const JackpotTickerUpdateInstance& update) {
  _isInitialised = true;
  _previousValue = std::exchange(_currentValue, update.TickerValue);
  // Comes before the early return, so tiers that do not climb have thresholds too.
  UpdateThreshold();
  if (!_isTickable) return;

  _startingFund = update.StartingFund.value_or(_startingFund);
  // StartingPoint needs the old interval, so both fields are replaced only after it has run. The
  // updater's next climb must also start after this call: with progress back at 0, StartingPoint
  // would return the old start instead of the amount on display.
  _intervalStart = std::min(_currentValue, StartingPoint());  // after a win, the value drops at once
  _intervalRange = WrappingDifference(_currentValue, _intervalStart);
}

std::int64_t JackpotTier::StartingPoint() const {
  // Continues from the amount now on display. Without an earlier value, the climb starts at the
  // starting fund or at a share of the new value: 80 percent of 2000 is 1600.
  if (_previousValue != 0) return GetTickerValue(1);
  const int percent = _ticker->InitialAmountPercents();
  return percent == 0 ? _startingFund : WrappingProduct(_currentValue, percent) / 100;
}

void JackpotTier::UpdateThreshold() {
  if (_definition.MaxJackpotAmount == 0) return;
  // The wide type keeps the product with 100 from overflowing. The division truncates: 1799 of
  // 2000 gives 89, so a threshold of 90 is not reached yet, and of 50, 80 and 90 the loop picks
  // 80.
  const __int128 percentage = static_cast<__int128>(_currentValue) * 100 / _definition.MaxJackpotAmount;
  _threshold.reset();
  for (const NotificationThreshold& each : _definition.NotificationThresholds) {
    if (each.Type != NotificationThresholdType::Percentage || each.Value > percentage) continue;
    if (!_threshold || each.Value > _threshold->Value) _threshold = each;
  }
}

std::shared_ptr<IJackpotTier> ScalableTier::Scale(std::shared_ptr<JackpotTier> tier, std::int64_t multiplier) {
  if (multiplier <= 1) return tier;
  return std::make_shared<ScalableTier>(std::move(tier), multiplier);
}

std::int64_t ScalableTier::CurrentValue() const { return WrappingProduct(_multiplier, _tier->CurrentValue()); }
std::int64_t ScalableTier::PreviousValue() const { return WrappingProduct(_multiplier, _tier->PreviousValue()); }

}  // namespace qs::jackpots
