#pragma once

#include "base/cancellation.h"
#include "base/task.h"
#include "client/core/wiring/model.h"

namespace qs::debug {

// The base of services that answer by themselves and take as long for it as a backend does.
class MockService : public Model {
 protected:
  static constexpr int kMinimumResponseDelay = 200;  // milliseconds
  static constexpr int kMaximumResponseDelay = 800;

  // Follows the time scale.
  static Task<> FakeServerResponseDelay(CancellationToken token = {});
};

}  // namespace qs::debug
