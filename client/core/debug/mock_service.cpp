/*
 * Draws a random number of milliseconds between the header's two bounds and returns a delay of
 * that length, which the token can cancel.
 */
#include "client/core/debug/mock_service.h"

#include <utility>

#include "engine/device/random.h"
#include "engine/platform.h"
#include "engine/waits.h"

namespace qs::debug {

Task<> MockService::FakeServerResponseDelay(CancellationToken token) {
  const int delay = Platform::Get<IRandom>().Integer(kMinimumResponseDelay, kMaximumResponseDelay);
  return Delay(TimeSpan::FromMilliseconds(delay), std::move(token));
}

}  // namespace qs::debug
