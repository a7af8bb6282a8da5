/*
 * Applies a counter received from the meta service and then takes its points away on the local
 * clock. Update stores the new state, cancels the running decay and spawns another, which checks
 * the time once per frame. ProgressChanged is raised when loading starts, when a state is applied
 * and when a point is lost, but not when only the time left changes.
 */
#include "client/features/slots/meta/impl/slot_meta_counter.h"

#include <algorithm>

#include "api/meta/records.h"
#include "base/exception.h"
#include "client/core/utils/timing/time.h"
#include "engine/waits.h"

namespace qs::slots {
namespace {

// Both round halves to the even number.
int NearestInt(const Decimal& number) {
  // Rounding to even turns 2.5 into 2 and 3.5 into 4. The range is checked before the cast, which
  // would otherwise silently change a number that is too large.
  const std::int64_t whole = number.Round(0).ToInt64();
  if (!std::in_range<int>(whole)) throw OverflowException(number.ToString() + " does not fit into 32 bits");
  return static_cast<int>(whole);
}

TimeSpan WholeSeconds(const Decimal& milliseconds) {
  return TimeSpan(NearestInt(milliseconds / 1000) * TimeSpan::kTicksPerSecond);
}

}  // namespace

void SlotMetaCounter::StartLoading() {
  _isLoading = true;
  ProgressChanged();
}

void SlotMetaCounter::Update(const api::meta::CounterResponseDto& response, bool isAvailable) {
  // All conversions that can throw come before the first assignment, so a failure leaves the old
  // state and its decay untouched.
  const TimeSpan duration = WholeSeconds(response.Config->DeltaMilliseconds);
  const TimeSpan elapsed = WholeSeconds(response.ElapsedMs);
  const TimeSpan pause = WholeSeconds(response.PausedMs);
  const int points = NearestInt(response.Value);
  const int minPoints = NearestInt(response.Config->LowerBound);
  const int maxPoints = NearestInt(response.Config->UpperBound);
  // The start is placed in the past by the time elapsed. With 150 s elapsed and a duration of 60
  // s, decay times lie 90 s and 30 s back, so a counter of five points drops to three at once and
  // then has 30 s left.
  const DateTime periodStart = _time.Now() + (response.IsPaused ? pause : TimeSpan()) - elapsed;

  _isLoading = false;
  _isAvailable = isAvailable;
  _decayDuration = duration;
  _pointsCount = points;
  _minPoints = minPoints;
  _maxPoints = maxPoints;

  // The fresh source is in place before the old one is cancelled. The old routine checks its token
  // after each frame it waits for, so it can't take points from the new state.
  std::exchange(_decay, {}).Cancel();
  Spawn(Decay(response.IsPaused, periodStart, _decay.Token()));
  ProgressChanged();
}

Task<> SlotMetaCounter::Decay(bool isPaused, DateTime periodStart, CancellationToken cancellation) {
  if (_pointsCount < 1) co_return;

  if (isPaused) {
    _timeLeft = _decayDuration;
    while (_time.Now() < periodStart) {
      co_await NextFrame();
      if (cancellation.IsCancelled()) co_return;
    }
  }

  // A counter that is several periods behind catches up in one frame.
  DateTime nextDecayTime = periodStart + _decayDuration;
  while (_pointsCount > 0 && !cancellation.IsCancelled()) {
    const DateTime now = _time.Now();
    if (now < nextDecayTime) {
      _timeLeft = nextDecayTime - now;
      co_await NextFrame();
      continue;
    }
    --_pointsCount;
    // The next time is counted from the previous due time, not from now, so late frames don't add
    // up to a drift.
    nextDecayTime = nextDecayTime + _decayDuration;
    _timeLeft = std::min(now - nextDecayTime, TimeSpan());  // after the last point, the tiles show it as expired
    ProgressChanged();
  }
}

}  // namespace qs::slots
