#pragma once

#include <optional>

#include "base/time.h"
#include "client/core/utils/timing/time.h"

namespace qs::rewards {

// The time that a reward has added to one allocated item. Extensions are shared and compared by address.
class AllocatedItemTimeExtension {
 public:
  AllocatedItemTimeExtension(int affectedItemId, DateTime originalExpireTime, const utils::ITime& time)
      : AffectedItemId(affectedItemId), OriginalExpireTime(originalExpireTime), _time(time) {}

  // Negative once the original time has passed.
  TimeSpan OriginalTimeToExpire() const { return OriginalExpireTime - _time.Now(); }
  // Throws while ExtendedExpireTime is unknown.
  TimeSpan TimeExtensionAmount() const { return ExtendedExpireTime.value() - OriginalExpireTime; }

  const int AffectedItemId;
  const DateTime OriginalExpireTime;
  std::optional<DateTime> ExtendedExpireTime;  // unknown until the next list of items

 private:
  const utils::ITime& _time;
};

}  // namespace qs::rewards
