/*
 * Writes an amount with grouped digits or, on request, as a whole number of thousands, millions or
 * billions with a letter. It shrinks only where no digit is lost.
 */
#include "client/utils/currency_format_util.h"

#include <string_view>

#include "base/format.h"
#include "client/localisation/localization_manager.h"
#include "client/utils/engine/application_facade.h"

namespace qs::utils {
namespace {

constexpr std::int64_t kShrinkingThreshold = 10'000;

struct Unit {
  std::int64_t Size;
  std::string_view LetterKey;
};

// A unit begins at ten times its size, so millions start at 10,000,000, and 5,000,000 becomes 5000
// thousands.
Unit UnitFor(std::int64_t value) {
  if (value >= 10'000'000'000) return {1'000'000'000, "COMPONENT:DIGIT_FORMATTING_BILLIONS_LETTER"};
  if (value >= 10'000'000) return {1'000'000, "COMPONENT:DIGIT_FORMATTING_MILLIONS_LETTER"};
  return {1'000, "COMPONENT:DIGIT_FORMATTING_THOUSANDS_LETTER"};
}

}  // namespace

std::string CurrencyFormatUtil::Format(std::int64_t value, bool useShrinking) {
  const Unit unit = UnitFor(value);
  // 12,500,000 is measured in millions and leaves 500,000, so it is written in full. Negative
  // amounts are below the threshold and stay in full too.
  if (!useShrinking || value < kShrinkingThreshold || value % unit.Size != 0) return qs::Format("{0:N0}", value);
  const auto& texts = ApplicationFacade::Instance().LocalizationManager;
  return qs::Format("{0}{1}", value / unit.Size, texts->Translate(unit.LetterKey));
}

}  // namespace qs::utils
