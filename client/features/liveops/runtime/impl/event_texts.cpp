/*
 * Turns numbers into the short texts on an event's screens: the time left and amounts of goods. A
 * countdown is split into whole parts first and then shows its two largest useful units. Amounts
 * follow the current style, and both ways of shortening round down, so a player never reads more
 * than there is.
 */
#include "client/features/liveops/runtime/event_texts.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "base/format.h"
#include "base/number_format.h"
#include "client/features/liveops/runtime/ui_style.h"

namespace qs::liveops {
namespace {

constexpr std::int64_t kThousand = 1'000;
constexpr std::int64_t kMillion = 1'000'000;
constexpr std::int64_t kBillion = 1'000'000'000;

// A server may send a time that has no end, which would not fit into an int.
int WholePart(float number) {
  // This bound is exact as a float and fits into an int, whereas the largest int would round up to
  // a value that does not fit. NaN needs its own case because clamp would let it through to the
  // cast.
  constexpr float kMost = 1'000'000'000;
  return std::isnan(number) ? 0 : static_cast<int>(std::clamp(std::floor(number), -kMost, kMost));
}

struct BrokenDownTime {
  int Days = 0;
  int Hours = 0;
  int Minutes = 0;
  int Seconds = 0;
};

BrokenDownTime BreakDownTime(float secondsLeft) {
  // The extra second makes a started second count as a whole one: 59.5 left becomes 60.5 and reads
  // 01M:00S. Exactly 0 left still reads 00M:01S.
  const float seconds = secondsLeft + 1;
  return {.Days = WholePart(seconds / 86400),
          .Hours = WholePart(std::fmod(seconds / 3600, 24.0f)),
          .Minutes = WholePart(seconds / 60) % 60,
          .Seconds = WholePart(std::fmod(seconds, 60.0f))};
}

}  // namespace

std::string CountdownText(float secondsLeft) {
  const BrokenDownTime left = BreakDownTime(secondsLeft);
  if (left.Days >= 1) return Format("{0:00}D:{1:00}H", left.Days, left.Hours);
  if (left.Hours >= 1) return Format("{0:00}H:{1:00}M", left.Hours, left.Minutes);
  // Reached once secondsLeft is below zero, and for NaN, whose parts are all 0. An endless time
  // has many days and returned above.
  if (left.Minutes < 1 && left.Seconds < 1) return "OVER";
  return Format("{0:00}M:{1:00}S", left.Minutes, left.Seconds);
}

std::string StyledAmountText(std::int64_t amount) {
  const auto style = UiStyle::Current();
  const bool isOurs = style && style->Type == UiStyle::Application::Quellstar;
  return isOurs ? QuellstarAmountText(amount) : DefaultAmountText(amount);
}

std::string QuellstarAmountText(std::int64_t amount) {
  if (amount < kThousand) return std::to_string(amount);
  const auto shorten = [amount](std::int64_t unit, const char* suffix) {
    // Whole tenths are cut off before formatting, so nothing is left to round up: 1,999 gives 19
    // tenths and reads 1.9K, not 2K.
    const double tenths = std::floor(static_cast<double>(amount) / static_cast<double>(unit) * 10);
    return FormatNumber(tenths / 10, "0.#") + suffix;
  };
  if (amount < kMillion) return shorten(kThousand, "K");
  if (amount < kBillion) return shorten(kMillion, "M");
  return shorten(kBillion, "B");
}

// Formatting rounds halves up, so half a unit of the last digit is subtracted first.
std::string DefaultAmountText(std::int64_t amount) {
  if (amount < kThousand) return std::to_string(amount);
  constexpr struct {
    std::int64_t Most;
    std::int64_t HalfUnit;
    const char* Format;
  } kSizes[] = {{9'999, 5, "#,.##K"},
                {99'999, 50, "#,.#K"},
                {999'999, 500, "#,.K"},
                {9'999'999, 5'000, "#,,.##M"},
                {99'999'999, 50'000, "#,,.#M"},
                {999'999'999, 500'000, "#,,.M"},
                {std::numeric_limits<std::int64_t>::max(), 5'000'000, "#,,,.##B"}};
  // The sizes ascend, so the first match is the tightest, and the last one takes any amount, so
  // the search always succeeds. For 12,390 the second entry fits: 12,390 - 50 = 12,340 reads
  // 12.3K, where 12,390 itself would round to 12.4K.
  const auto& size = *std::ranges::find_if(kSizes, [amount](const auto& each) { return amount <= each.Most; });
  return FormatNumber(amount - size.HalfUnit, size.Format);
}

}  // namespace qs::liveops
