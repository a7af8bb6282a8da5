#include "client/core/utils/currency_format_util.h"

#include <algorithm>
#include <cmath>

#include "base/format.h"
#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/icon_type_extensions.h"
#include "client/core/utils/unit_letters.h"

namespace qs::utils {
namespace {

constexpr widgets::LocalizableKey kNumberFormatKey("COMPONENT:DIGIT_FORMATTING_THOUSAND_SEPERATOR");

struct Unit {
  std::int64_t Size;
  widgets::LocalizableKey LetterKey;
};
constexpr Unit kThousands{1'000, kThousandsLetterKey};
constexpr Unit kMillions{1'000'000, kMillionsLetterKey};
constexpr Unit kBillions{1'000'000'000, kBillionsLetterKey};

// A unit is used from ten times its size: "M" starts at 10 million.
const Unit& UnitFor(std::int64_t value) {
  if (value >= 10 * kBillions.Size) return kBillions;
  return value >= 10 * kMillions.Size ? kMillions : kThousands;
}

std::string WithLetter(const FormatValue& number, const Unit& unit) {
  const auto& texts = ApplicationFacade::Instance().LocalizationManager;
  return number.ToString() + texts->Translate(unit.LetterKey);
}

}  // namespace

std::string CurrencyFormatUtil::Format(std::int64_t value, bool useShrinking) {
  return useShrinking && value >= ShrinkingThreshold ? FormatForceShrunken(value) : qs::Format("{0:N0}", value);
}

std::string CurrencyFormatUtil::Format(double value, bool useShrinking) {
  constexpr double kMost = 9'223'372'036'854'774'784.0;  // the largest double that fits in an int64
  const double amount = std::isnan(value) ? 0 : std::clamp(value, -kMost, kMost);
  return Format(static_cast<std::int64_t>(std::llround(amount)), useShrinking);
}

std::string CurrencyFormatUtil::Format(std::int64_t value, effects::CollectionItemType type, bool useShrinking,
                                       bool useSpaceSeparator) {
  return IconTypeExtensions::ToSpriteTag(type) + (useSpaceSeparator ? " " : "") + Format(value, useShrinking);
}

std::string CurrencyFormatUtil::FormatForceShrunken(std::int64_t value) {
  const Unit& unit = UnitFor(value);
  return value % unit.Size == 0 ? WithLetter(value / unit.Size, unit) : qs::Format("{0:N0}", value);
}

std::string CurrencyFormatUtil::FormatWithShrunkValues(std::int64_t value, std::int64_t shrinkingThreshold) {
  if (value < shrinkingThreshold) return std::to_string(value);
  const Unit& unit = value >= kBillions.Size ? kBillions : value >= kMillions.Size ? kMillions : kThousands;
  return WithLetter(Decimal(value) / Decimal(unit.Size), unit);
}

std::string CurrencyFormatUtil::GetNumberFormat() {
  return ApplicationFacade::Instance().LocalizationManager->GetRawValue(kNumberFormatKey);
}

}  // namespace qs::utils
