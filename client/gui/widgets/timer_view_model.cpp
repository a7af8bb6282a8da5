/*
 * Counts down to an end time by measuring against the server clock on each tick, not by adding up
 * frame times. A tick with time left raises TimeChanged; the first one at or past the end raises
 * TimerExpired and then disposes of the model.
 */
#include "client/gui/widgets/timer_view_model.h"

#include "base/scope_guard.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"

namespace qs::widgets {

// Members are initialised in the order of their declaration. The remaining time must stay declared
// after the time provider and the end time, because measuring it reads both.
TimerViewModel::TimerViewModel(app::ITimeManager& timeManager, app::IServerTimeProvider& serverTimeProvider,
                               DateTime endTime, TimeSpan totalDuration)
    : _serverTimeProvider(serverTimeProvider),
      _endTime(endTime),
      _totalDuration(totalDuration),
      _remainingTime(MeasureRemainingTime()) {
  timeManager.TimeChanged += {this, &TimerViewModel::OnTick};
}

TimeSpan TimerViewModel::MeasureRemainingTime() const { return _endTime - _serverTimeProvider.Time().Now(); }

void TimerViewModel::OnTick(float) {
  _remainingTime = MeasureRemainingTime();
  // The stored time is already up to date here, so listeners that call RemainingTime get the value
  // of this tick.
  if (_remainingTime > TimeSpan()) return TimeChanged(_remainingTime);

  // Stops even if a listener throws; otherwise TimerExpired would be raised again every frame.
  const ScopeGuard stop([this] {
    _isRunning = false;
    Dispose();
  });
  TimerExpired();
}

}  // namespace qs::widgets
