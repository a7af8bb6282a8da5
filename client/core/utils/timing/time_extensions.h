#pragma once

#include <cstdint>

#include "base/time.h"

namespace qs::utils {

// Never negative. The end may be given in Unix seconds.
TimeSpan GetRemainingTime(DateTime endTime, DateTime currentTime);
TimeSpan GetRemainingTime(std::int64_t endTimestamp, DateTime currentTime);

}  // namespace qs::utils
