#pragma once

#include <cstdint>
#include <string>

namespace qs::liveops {

// "02D:05H", "05H:09M", "09M:30S" or "OVER". Shows one second more than is left, so that the last second is a 1.
std::string CountdownText(float secondsLeft);

// Amounts on the screens of events: "999", "12.3K", "1.5M". Each is rounded down. The first looks as the current
// UiStyle wants it.
std::string StyledAmountText(std::int64_t amount);
std::string QuellstarAmountText(std::int64_t amount);  // always at most one decimal
std::string DefaultAmountText(std::int64_t amount);    // three digits: "1.99K", "12.3K", "999K"

}  // namespace qs::liveops
