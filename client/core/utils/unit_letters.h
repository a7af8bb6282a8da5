#pragma once

#include "client/core/localisation/localizable_key.h"

namespace qs::utils {

// The localised suffixes of shrunk numbers, such as the "K" in "10K".
inline constexpr widgets::LocalizableKey kThousandsLetterKey("COMPONENT:DIGIT_FORMATTING_THOUSANDS_LETTER");
inline constexpr widgets::LocalizableKey kMillionsLetterKey("COMPONENT:DIGIT_FORMATTING_MILLIONS_LETTER");
inline constexpr widgets::LocalizableKey kBillionsLetterKey("COMPONENT:DIGIT_FORMATTING_BILLIONS_LETTER");

}  // namespace qs::utils
