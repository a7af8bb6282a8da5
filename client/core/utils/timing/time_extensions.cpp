/*
 * Turns an end time into the time left, clamped at zero: an end 5 seconds ago gives 0, not -5.
 */
#include "client/core/utils/timing/time_extensions.h"

#include <algorithm>

namespace qs::utils {

TimeSpan GetRemainingTime(DateTime endTime, DateTime currentTime) {
  return std::max(endTime - currentTime, TimeSpan());
}

TimeSpan GetRemainingTime(std::int64_t endTimestamp, DateTime currentTime) {
  return GetRemainingTime(DateTime::FromUnixSeconds(endTimestamp), currentTime);
}

}  // namespace qs::utils
