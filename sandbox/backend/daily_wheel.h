#pragma once

#include <cstdint>
#include <optional>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The daily wheel, the bonus for coming back to it, and the supreme wheel, which multiplies its prize.
class DailyWheel final : public Feature {
 public:
  explicit DailyWheel(Backend& backend);

  // Makes the free spin due again.
  void EndWait();
  std::int64_t LastPrize() const { return _lastPrize; }
  // Spins the supreme wheel after its purchase for this prize, and pays. Returns the members of the payment.
  JsonObject SpinSupremeWheel(std::int64_t prize);

 private:
  std::optional<JsonObject> Spin(const Json& wheel);
  JsonObject CountVisit(const Json& bonus);

  std::size_t _spins = 0;             // the segments that win repeat
  std::int64_t _lastPrize = 200'000;  // also for a supreme spin that comes before the first daily one
};

}  // namespace qs::sandbox
