/*
 * Checks the texts that players read, such as countdowns, amounts, percentages and receipts, along
 * with small helpers for letters, looping numbers and destruction. Countdowns and amounts depend
 * on the global ApplicationFacade, so their tests share a fixture that fills it beforehand and
 * clears it afterwards. The remaining tests are plain ones, because they run without it.
 */
#include <gtest/gtest.h>

#include <ctime>
#include <tuple>

#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/double_extensions.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/math_utils.h"
#include "client/core/utils/object_extension.h"
#include "client/core/utils/percentage_utils.h"
#include "client/core/utils/point_format_utils.h"
#include "client/core/utils/string_extensions.h"
#include "client/core/utils/timer_utils.h"
#include "client/gui/widgets/base_incremental_currency_component.h"
#include "engine/graphics/material.h"
#include "engine/graphics/texture.h"

namespace qs::utils {
namespace {

class Texts : public ::testing::Test {
 protected:
  void SetUp() override {
    ApplicationFacade::Initialize({.LocalizationManager = localisation::MakeTexts({
                                       {"ends", "Ends in "},
                                       {"over", "Over"},
                                       {"COMPONENT:TIMER_DAY", "d"},
                                       {"COMPONENT:TIMER_HOUR", "h"},
                                       {"COMPONENT:TIMER_MINUTE", "m"},
                                       {"COMPONENT:TIMER_SECOND", "s"},
                                       {"COMPONENT:DIGIT_FORMATTING_THOUSANDS_LETTER", "K"},
                                       {"COMPONENT:DIGIT_FORMATTING_MILLIONS_LETTER", "M"},
                                       {"COMPONENT:DIGIT_FORMATTING_BILLIONS_LETTER", "B"},
                                       {"COMPONENT:DIGIT_FORMATTING_THOUSAND_SEPERATOR", "{0:N0}"},
                                   })});
  }
  void TearDown() override { ApplicationFacade::Clear(); }
};

TEST_F(Texts, CountDownInFiveLayouts) {
  using enum TimerUtils::TimerFormat;
  const auto time = [](int days, int hours, int minutes, double seconds) {
    return TimeSpan::FromDays(days) + TimeSpan::FromHours(hours) + TimeSpan::FromMinutes(minutes) +
           TimeSpan::FromSeconds(seconds);
  };
  struct Case {
    TimerUtils::TimerFormat Format;
    TimeSpan Time;
    const char* Text;
  };
  // Smaller units are written even at zero: three hours give 3h:00m, and a day and five minutes
  // give 1d : 0h : 05m.
  for (const auto& each : {
           Case{FirstTwoNonZeroValuesWithLettersSeparatedBySpace, time(2, 5, 7, 0), "Ends in 2d 5h"},
           Case{FirstTwoNonZeroValuesWithLettersSeparatedBySpace, time(0, 5, 9, 0), "Ends in 5h 09m"},
           Case{FirstTwoNonZeroValuesWithLettersSeparatedBySpace, time(0, 0, 0, 45), "Ends in 00m 45s"},
           Case{FirstTwoNonZeroValuesWithLettersSeparatedBySpace, time(0, 0, 0, 0.9), "Over"},
           Case{FirstTwoNonZeroValuesWithLettersSeparatedByColon, time(0, 3, 0, 0), "Ends in 3h:00m"},
           Case{FirstTwoNonZeroValuesWithLettersSeparatedByColonAndSpaces, time(0, 3, 0, 0), "Ends in 3h : 00m"},
           Case{FirstThreeNonZeroValuesWithLettersSeparatedByColon, time(1, 0, 5, 0), "Ends in 1d : 0h : 05m"},
           Case{FirstThreeNonZeroValuesWithLettersSeparatedByColon, time(0, 0, 0, 59), "Ends in 0h : 00m : 59s"},
           Case{HoursMinutesSecondsSeparatedByColon, time(1, 2, 3, 4), "Ends in 02 : 03 : 04"},
           Case{HoursMinutesSecondsSeparatedByColon, time(0, 0, 0, -9), "Over"},
       }) {
    EXPECT_EQ(TimerUtils::GenerateCountDownDescription(each.Format, each.Time, "ends", "over"), each.Text);
  }
  constexpr auto ignored = TimerUtils::IgnoreLocalizationKey;
  const auto describe = [&](auto format, std::optional<TimeSpan> left, std::string_view expired) {
    return TimerUtils::GenerateCountDownDescription(static_cast<TimerUtils::TimerFormat>(format), left, ignored,
                                                    expired);
  };
  EXPECT_EQ(describe(0, time(0, 0, 5, 0), "over"), "05m 00s");
  EXPECT_EQ(describe(0, time(0, 0, 0, 0), ignored), "");
  EXPECT_EQ(describe(0, std::nullopt, "over"), "Over");
  // The enum ends at 4. The format is checked before the time, so 7 yields an empty text rather
  // than "Over".
  EXPECT_EQ(describe(7, time(0, 0, 0, 0), "over"), "");
}

TEST_F(Texts, ShrinkRoundAmounts) {
  // An amount is shortened only if nothing is lost. Thousands start at 10,000 and millions at
  // 10,000,000, so 5,000,000 is still 5000K. From there on only whole millions are shortened:
  // 12,500,000 stays in full, though 12500K would be exact. Negative amounts stay in full too.
  const std::pair<std::int64_t, const char*> cases[] = {
      {9'999, "9,999"},           {10'000, "10K"},         {15'500, "15,500"},
      {5'000'000, "5000K"},       {10'000'000, "10M"},     {12'000'000, "12M"},
      {12'500'000, "12,500,000"}, {20'000'000'000, "20B"}, {-20'000, "-20,000"},
  };
  for (const auto& [value, text] : cases) EXPECT_EQ(CurrencyFormatUtil::Format(value, true), text);
  EXPECT_EQ(CurrencyFormatUtil::Format(10'000, false), "10,000");
  EXPECT_EQ(CurrencyFormatUtil::Format(2.5, false), "3");
  EXPECT_EQ(CurrencyFormatUtil::Format(-2.5, false), "-3");
  // The amount is too large for 64 bits and becomes 2^63 - 1024, the largest double that fits a
  // signed 64-bit integer.
  EXPECT_EQ(CurrencyFormatUtil::Format(1e30, false), "9,223,372,036,854,774,784");
  // Forcing lifts the limit of 10,000, but not the rule about exactness: zero is a whole number of
  // thousands, 500 is not.
  EXPECT_EQ(CurrencyFormatUtil::FormatForceShrunken(0), "0K");
  EXPECT_EQ(CurrencyFormatUtil::FormatForceShrunken(500), "500");
  EXPECT_EQ(CurrencyFormatUtil::Format(10'000, effects::CollectionItemType::Diamonds, true, true), "<sprite=8> 10K");

  // This variant keeps the fraction instead of falling back to the full number, and writes small
  // amounts without a separator.
  EXPECT_EQ(CurrencyFormatUtil::FormatWithShrunkValues(9'999), "9999");
  EXPECT_EQ(CurrencyFormatUtil::FormatWithShrunkValues(12'345), "12.345K");
  EXPECT_EQ(CurrencyFormatUtil::FormatWithShrunkValues(1'500'000), "1.5M");
  EXPECT_EQ(CurrencyFormatUtil::FormatWithShrunkValues(1'234'567), "1.234567M");
  EXPECT_EQ(CurrencyFormatUtil::FormatWithShrunkValues(1'000'000'000), "1B");
}

TEST_F(Texts, ShrinkPoints) {
  // Points are cut, not rounded: 250,999 loses 999, and 2,500,000 loses half a million.
  EXPECT_EQ(TradePointFormatUtil::Format(99'999), "99,999");
  EXPECT_EQ(TradePointFormatUtil::Format(250'999), "250K");
  EXPECT_EQ(TradePointFormatUtil::Format(2'500'000), "2M");

  EXPECT_EQ(CollectablesSetItemPointUtil::Format(999, true), "999");
  // One decimal is allowed: 1,500 is 1.5K, but 1,550 would need 1.55K and is written in full.
  EXPECT_EQ(CollectablesSetItemPointUtil::Format(1'500, true), "1.5K");
  EXPECT_EQ(CollectablesSetItemPointUtil::Format(2'000, true), "2K");
  EXPECT_EQ(CollectablesSetItemPointUtil::Format(1'550, true), "1,550");
  EXPECT_EQ(CollectablesSetItemPointUtil::Format(1'500, false), "1,500");
}

TEST_F(Texts, StartABalanceInTheLanguagesFormat) {
  struct Display final : widgets::BaseIncrementalCurrencyComponent {
    std::string Shown;
    void SetFormattedText(const std::string& text) override { Shown = text; }
  };
  const auto display = Make<Display>();
  display->InitializeWithFormat(15'500);
  EXPECT_EQ(display->Shown, "15,500");
}

TEST(Percentages, AreAsExactAsTheirReadersNeed) {
  EXPECT_EQ(FloatExtensions::AsPercentage(0.5f), "50%");
  EXPECT_EQ(FloatExtensions::AsPercentage(0.129f), "12%");
  EXPECT_EQ(FloatExtensions::AsPercentage(0.999f), "99%");
  // 1.3f - 1 is about 0.29999995, which plain cutting would turn into 29%. The result must absorb
  // this float error and yet cut 0.999 to 99%.
  EXPECT_EQ(FloatExtensions::AsPercentage(1.3f - 1), "30%");
  EXPECT_EQ(FloatExtensions::AsPercentageWithDecimals(0.125f), "12.5%");
  EXPECT_EQ(DropRatePercentageUtil::Format(0.25f), "25%");
  EXPECT_EQ(DropRatePercentageUtil::Format(0.999f), "99%");
  // Below one percent the digits are kept, since cutting to whole percents would leave 0%.
  EXPECT_EQ(DropRatePercentageUtil::Format(0.0078125f), "0.78125%");
  EXPECT_EQ(RewardOddsPercentageUtil::Format(0.125f), "12.50%");
  EXPECT_EQ(RewardOddsPercentageUtil::Format(0.00005f), "<0.01%");
}

TEST(Loops, BeginAnewAtBothEnds) {
  // The C++ remainder of -1 and 5 is -1. Here the result takes the divisor's sign, so index -1
  // wraps to the last of five.
  EXPECT_EQ(MathUtils::Mod(-1, 5), 4);
  EXPECT_EQ(MathUtils::Mod(-1.5f, 5.0f), 3.5f);
  EXPECT_EQ(LoopingUtil::GetLoopedId(-1, 5), 4);
  EXPECT_EQ(LoopingUtil::GetLoopedId(7, 5), 2);
}

TEST(LetterCase, KnowsLettersOfAllScripts) {
  EXPECT_EQ(StringExtensions::ToTitleCase("BIG wIN, ÉTOILE d'or"), "Big Win, Étoile D'or");
  EXPECT_EQ(StringExtensions::ToCamelCase("HELLO_big-world"), "helloBigWorld");
  // Leading separators do not capitalize the first word, and a run of spaces counts as one break.
  EXPECT_EQ(StringExtensions::ToCamelCase(" _Éa  éb"), "éaÉb");
  EXPECT_EQ(StringExtensions::ToCamelCase("_"), "");
}

TEST(UnixTime, KnowsNoZone) {
  EXPECT_EQ(TimerUtils::UnixToDateTime(0), DateTime(1970, 1, 1));
  EXPECT_EQ(TimerUtils::UnixToDateTime(0).Kind(), DateTimeKind::Unspecified);
  EXPECT_EQ(TimerUtils::ToUnixTimestamp(DateTime(1970, 1, 1) + TimeSpan::FromSeconds(1.9)), 1);
  // Seconds are cut toward zero, so 1.9 seconds before the epoch is -1 rather than -2.
  EXPECT_EQ(TimerUtils::ToUnixTimestamp(DateTime(1970, 1, 1) - TimeSpan::FromSeconds(1.9)), -1);
}

TEST(Receipts, NameZoneAndCulture) {
  // The short name in São Paulo is -03, which has no letters, so the offset is written out. The
  // last zone is in POSIX notation, where the sign is reversed: -5:30 lies east of UTC.
  const std::tuple<const char*, DateTime, const char*> cases[] = {
      {"Europe/Paris", DateTime(2026, 7, 1), "CEST"},
      {"Europe/Paris", DateTime(2026, 12, 1), "CET"},
      {"America/Sao_Paulo", DateTime(2026, 7, 1), "UTC-03:00"},
      {"<+0530>-5:30", DateTime(2026, 7, 1), "UTC+05:30"},
  };
  for (const auto& [zone, moment, name] : cases) {
    setenv("TZ", zone, 1);
    tzset();
    EXPECT_EQ(TimerUtils::GetTimeZoneNameIncludingSavingTime(moment), name) << zone;
  }
  // The zone applies to the whole process and would otherwise carry over into later tests.
  unsetenv("TZ");
  tzset();
  EXPECT_EQ(TimerUtils::GetCultureInfoBasedOnLanguage("FR"), "fr-FR");
  EXPECT_EQ(TimerUtils::GetCultureInfoBasedOnLanguage("es"), "es-ES");
  EXPECT_EQ(TimerUtils::GetCultureInfoBasedOnLanguage("de"), "en-US");
}

TEST(SafeDestroy, LeavesWhatIsDestroyedAlready) {
  auto texture = std::make_shared<Texture>(1, 1);
  // A second pointer keeps the texture alive after SafeDestroy resets the first, so its state can
  // still be read.
  const auto same = texture;
  ObjectExtension::SafeDestroy(texture);
  EXPECT_EQ(texture, nullptr);
  EXPECT_TRUE(same->IsDestroyed());
  // For an object destroyed earlier the pointer is not reset, unlike in the first call.
  texture = same;
  ObjectExtension::SafeDestroy(texture);
  EXPECT_EQ(texture, same);

  auto material = std::make_shared<Material>("UI");
  ObjectExtension::SafeDestroy(material);
  EXPECT_EQ(material, nullptr);
  EXPECT_EQ(DoubleExtensions::ToPercentage(0.125), 12.5f);
}

}  // namespace
}  // namespace qs::utils
