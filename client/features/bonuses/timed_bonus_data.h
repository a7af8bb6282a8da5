#pragma once

#include <cstdint>
#include <string>

#include "base/time.h"

namespace qs::bonuses {

// A bonus that becomes ready again and again. Ready bonuses stack up to a limit.
struct StackedTimedBonusData {
  std::string TypeString;
  DateTime ExpirationDate;  // of the running wait, on the device's clock
  int RecurrenceInterval = 0;
  std::int64_t UnlockCost = 0;  // the diamonds that end the wait now; 0 if it can't be skipped
  int StackCount = 0;
  int MaxBonusStackCount = 0;
};

}  // namespace qs::bonuses
