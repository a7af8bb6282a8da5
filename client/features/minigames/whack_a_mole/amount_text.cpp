/*
 * Writes the time left and amounts as short texts for the screen.
 */
#include "client/features/minigames/whack_a_mole/amount_text.h"

#include <algorithm>
#include <utility>

#include "base/format.h"

namespace qs::whack_a_mole {

std::string CountdownText(TimeSpan left) {
  left = std::max(left, TimeSpan());
  const int days = left.Days();
  // 45 days give "06w 03d", and the hours are dropped. 30 days are still written as days and
  // hours.
  if (days >= 31) return Format("{0:00}w {1:00}d", days / 7, days % 7);
  if (days > 0) return Format("{0:00}d {1:00}h", days, left.Hours());
  if (left.Hours() > 0) return Format("{0:00}h {1:00}m", left.Hours(), left.Minutes());
  return Format("{0:00}m {1:00}s", left.Minutes(), left.Seconds());
}

std::string AmountText(std::int64_t amount, bool useShrinking) {
  constexpr std::int64_t kThousand = 1'000;
  constexpr std::int64_t kMillion = 1'000'000;
  constexpr std::int64_t kBillion = 1'000'000'000;
  // Shrinks only what loses no digits: 25,000 becomes "25K", but 12,500,000 is no whole number of
  // millions and stays "12,500,000". Each unit starts at ten of its own, so 9,999,000 is "9999K".
  if (useShrinking && amount >= 10 * kThousand) {
    const auto [unit, letter] = amount < 10 * kMillion   ? std::pair(kThousand, "K")
                                : amount < 10 * kBillion ? std::pair(kMillion, "M")
                                                         : std::pair(kBillion, "B");
    if (amount % unit == 0) return Format("{0}{1}", amount / unit, letter);
  }
  return Format("{0:N0}", amount);
}

}  // namespace qs::whack_a_mole
