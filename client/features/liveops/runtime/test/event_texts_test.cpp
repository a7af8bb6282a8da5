/*
 * Pins the exact texts of the countdown and of the two amount formats, with cases on both sides of
 * the points where a unit or suffix changes.
 */
#include "client/features/liveops/runtime/event_texts.h"

#include <gtest/gtest.h>

namespace qs::liveops {
namespace {

TEST(EventTextsTest, ShowsTheTwoLargestUnitsOfTheTimeLeft) {
  // The expected texts run one second ahead of the input: 266399 counts as 266400, which is 3 days
  // and 2 hours, and 0 still shows one second.
  constexpr struct {
    float Seconds;
    const char* Text;
  } kCases[] = {{-1, "OVER"},       {0, "00M:01S"},     {59, "01M:00S"},     {3598, "59M:59S"}, {3599, "01H:00M"},
                {86398, "23H:59M"}, {86399, "01D:00H"}, {266399, "03D:02H"}, {-90'000, "OVER"}};
  for (const auto& each : kCases) EXPECT_EQ(CountdownText(each.Seconds), each.Text) << each.Seconds;
  EXPECT_TRUE(CountdownText(1e30f).starts_with("1000000000D:")) << "does not fit into an int";
}

TEST(EventTextsTest, RoundsAmountsDown) {
  // Digits are cut off. Quellstar keeps one decimal, so 999999 gives 999.9K; the default keeps
  // three digits in all, so 999K.
  constexpr struct {
    std::int64_t Amount;
    const char* Quellstar;
    const char* Default;
  } kCases[] = {{-5000, "-5000", "-5000"},  {999, "999", "999"},         {1000, "1K", "1K"},
                {1004, "1K", "1K"},         {1999, "1.9K", "1.99K"},     {10'049, "10K", "10K"},
                {12'345, "12.3K", "12.3K"}, {999'999, "999.9K", "999K"}, {1'500'000, "1.5M", "1.5M"},
                {2'000'000'000, "2B", "2B"}};
  for (const auto& each : kCases) {
    EXPECT_EQ(QuellstarAmountText(each.Amount), each.Quellstar);
    EXPECT_EQ(DefaultAmountText(each.Amount), each.Default);
  }
}

}  // namespace
}  // namespace qs::liveops
