#pragma once

#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"

namespace qs::app {

// The game clock of a test. It shows the device's time until the test sets it.
class FakeServerTimeProvider : public Object, public IServerTimeProvider {
 public:
  utils::ITime& Time() const override { return Clock; }

  mutable utils::Time Clock;
};

}  // namespace qs::app
