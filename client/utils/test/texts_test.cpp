/*
 * Checks the countdown texts, the shrinking of amounts, SafeDestroy and a percentage. The Texts
 * fixture puts FakeTexts into the static ApplicationFacade, where CurrencyFormatUtil looks for its
 * letters. FakeTexts takes each letter from the key itself, so the expected texts depend on no
 * real translation.
 */
#include <gtest/gtest.h>

#include "client/localisation/localization_manager.h"
#include "client/utils/currency_format_util.h"
#include "client/utils/double_extensions.h"
#include "client/utils/engine/application_facade.h"
#include "client/utils/object_extension.h"
#include "client/utils/timer_utils.h"
#include "engine/graphics/material.h"
#include "engine/graphics/texture.h"

namespace qs::utils {
namespace {

class FakeTexts : public localisation::ILocalizationManager {
 public:
  bool HasKey(std::string_view) const override { return true; }
  std::string GetRawValue(std::string_view key) const override { return Translate(key, {}); }
  std::string Translate(std::string_view key, std::span<const FormatValue>) const override {
    if (key == "ends") return "Ends in ";
    if (key == "over") return "Over";
    // The prefix has 16 characters, so key[16] is the first letter of the unit's name. Setting bit
    // 0x20 turns an ASCII capital into a small letter: 'D' (0x44) becomes 'd' (0x64).
    if (key.starts_with("COMPONENT:TIMER_")) return std::string(1, static_cast<char>(key[16] | 0x20));
    // Gives the first letter after the prefix, which is why thousands are "T" in these tests. A
    // key that comes this far has to be longer than the prefix.
    return std::string(1, key[std::string_view("COMPONENT:DIGIT_FORMATTING_").size()]);
  }
};

class Texts : public ::testing::Test {
 protected:
  void SetUp() override {
    ApplicationFacade services;
    services.LocalizationManager = std::make_shared<FakeTexts>();
    ApplicationFacade::Initialize(services);
  }
  // The facade is static and would otherwise carry the fake into later tests.
  void TearDown() override { ApplicationFacade::Clear(); }
};

TEST_F(Texts, CountDownInFiveLayouts) {
  using enum TimerUtils::TimerFormat;
  // The seconds are a double so that a case can lie just below one second, such as 0.9.
  const auto time = [](int days, int hours, int minutes, double seconds) {
    return TimeSpan::FromDays(days) + TimeSpan::FromHours(hours) + TimeSpan::FromMinutes(minutes) +
           TimeSpan::FromSeconds(seconds);
  };
  struct Case {
    TimerUtils::TimerFormat Format;
    TimeSpan Time;
    const char* Text;
  };
  // Leading zero units are left out, but a minimum number of units stays: 45 seconds still show
  // "00m". A zero after the first shown unit is kept, as in "3h:00m". With letters, minutes and
  // seconds have two digits while days and hours are not padded. The last layout pads the hours
  // and drops the whole day of its first case.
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
}

TEST_F(Texts, ShrinkRoundAmounts) {
  // 9,999 and 10,000 lie on both sides of the threshold. 5,000,000 is still counted in thousands,
  // and 15,500 and 12,500,000 are not whole multiples of their units.
  const std::pair<std::int64_t, const char*> cases[] = {
      {9'999, "9,999"},        {10'000, "10T"},      {15'500, "15,500"},
      {5'000'000, "5000T"},    {12'000'000, "12M"},  {12'500'000, "12,500,000"},
      {20'000'000'000, "20B"}, {-20'000, "-20,000"},
  };
  for (const auto& [value, text] : cases) EXPECT_EQ(CurrencyFormatUtil::Format(value, true), text);
  EXPECT_EQ(CurrencyFormatUtil::Format(10'000, false), "10,000");
}

TEST(SafeDestroy, LeavesWhatIsDestroyedAlready) {
  auto texture = std::make_shared<Texture>(1, 1);
  // Keeps the texture object alive, so that its state can be read after SafeDestroy has cleared
  // the other pointer.
  const auto same = texture;
  ObjectExtension::SafeDestroy(texture);
  EXPECT_EQ(texture, nullptr);
  EXPECT_TRUE(same->IsDestroyed());
  // The pointer now leads to a destroyed texture. SafeDestroy is expected to leave it as it is,
  // where a live one was set to null.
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
