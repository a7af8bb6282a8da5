#pragma once

#include <cstdint>
#include <string>

#include "client/core/utils/collection_item_type.h"

namespace qs::utils {

// Formats amounts of coins, gems and points.
struct CurrencyFormatUtil {
  static constexpr std::int64_t ShrinkingThreshold = 10'000;

  // "15,500". With shrinking, round thousands, millions and billions from 10,000 up become "10K", with a localised
  // letter.
  static std::string Format(std::int64_t value, bool useShrinking);
  // Rounds halves away from zero.
  static std::string Format(double value, bool useShrinking);
  static std::string Format(int value, bool useShrinking) {
    return Format(static_cast<std::int64_t>(value), useShrinking);
  }
  // Puts the item's icon before the amount.
  static std::string Format(std::int64_t value, effects::CollectionItemType type, bool useShrinking,
                            bool useSpaceSeparator);

  // Also shrinks round values below the threshold: "5K", but "500".
  static std::string FormatForceShrunken(std::int64_t value);
  // Also shrinks values that are not round, keeping all decimals: "9999", "12.345K".
  static std::string FormatWithShrunkValues(std::int64_t value, std::int64_t shrinkingThreshold = ShrinkingThreshold);

  // The number format for balances in the player's language.
  static std::string GetNumberFormat();
};

}  // namespace qs::utils
