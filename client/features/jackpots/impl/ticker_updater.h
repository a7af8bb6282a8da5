#pragma once

#include <optional>

#include "client/features/jackpots/ticker_update_configuration.h"

namespace qs::jackpots {

class JackpotTickerUpdater final : public ITickerUpdateConfiguration {
 public:
  TimeSpan UpdateInterval() const override { return _updateInterval; }
  TimeSpan JackpotInterpolateRange() const override { return _interpolateRange; }
  TimeSpan JackpotsUpdateIntervalLatency() const override { return _latency; }
  void SetJackpotsUpdateIntervalLatency(TimeSpan latency) override { _latency = latency; }
  int InitialAmountPercents() const override { return _initialAmountPercents; }
  TimeSpan SecondsLeftToUpdate() const override;
  void SetJackpotsInitialAmountPercent(int percent) override { _initialAmountPercents = percent; }
  void SetUpdateInterval(TimeSpan interval) override;

  // Starts a climb now. The response's own time stamp is not needed: only the time since its arrival counts.
  void SetLastUpdateTime();
  // The progress of the current climb, from 0 to 1. It is 1 before the first poll.
  float Progress() const;

 private:
  TimeSpan _latency = TimeSpan::FromSeconds(5);
  int _initialAmountPercents = 0;
  TimeSpan _updateInterval;
  TimeSpan _interpolateRange;
  std::optional<DateTime> _targetTime;  // on the device's clock
};

}  // namespace qs::jackpots
