#pragma once

#include <cstdint>
#include <string>

#include "base/time.h"

namespace qs::whack_a_mole {

// The two largest units of what is left: "04w 03d", "30d 02h", "02h 07m" or "00m 59s".
std::string CountdownText(TimeSpan left);

// "1,234,567". Shrinking writes whole thousands, millions and billions from 10,000 on as "25K", "12M" or "30B".
std::string AmountText(std::int64_t amount, bool useShrinking = false);

}  // namespace qs::whack_a_mole
