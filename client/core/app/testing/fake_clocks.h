#pragma once

#include "client/core/app/testing/fake_server_time_provider.h"
#include "client/core/app/time_manager.h"

namespace qs::app {

// The game clock, and a tick that the test raises. It keeps no alarms.
struct FakeClocks final : FakeServerTimeProvider, ITimeManager {
  TimeSpan TimeFromStartup() const override { return {}; }
  void AddAlarm(TimeSpan, Action) override {}
  bool HasAlarm(const Action&) const override { return false; }
  void RemoveAlarm(const Action&) override {}
};

}  // namespace qs::app
