#pragma once

#include "base/cancellation.h"
#include "base/task.h"
#include "client/core/wiring/model.h"

namespace qs::debug {

// Base class of mock services that simulate the backend's response delay.
class MockService : public Model {
 protected:
  static constexpr int kMinimumResponseDelay = 200;  // milliseconds
  static constexpr int kMaximumResponseDelay = 800;

  // Follows the time scale.
  static Task<> FakeServerResponseDelay(CancellationToken token = {});
};

}  // namespace qs::debug
