#pragma once

#include <cstdint>
#include <string>

#include "client/core/utils/collection_item_type.h"

namespace qs::widgets {
class BaseIncrementalCurrencyComponent;
}

namespace qs::utils {

// How amounts of coins, gems and points are written.
struct CurrencyFormatUtil {
  static constexpr std::int64_t ShrinkingThreshold = 10'000;

  // "15,500". Shrunk, round thousands, millions and billions from 10,000 on are "10K" with the language's letter.
  static std::string Format(std::int64_t value, bool useShrinking);
  // Halves go away from zero.
  static std::string Format(double value, bool useShrinking);
  static std::string Format(int value, bool useShrinking) {
    return Format(static_cast<std::int64_t>(value), useShrinking);
  }
  // Behind the picture of what it is an amount of.
  static std::string Format(std::int64_t value, effects::CollectionItemType type, bool useShrinking,
                            bool useSpaceSeparator);

  // Shrinks smaller ones too: "5K", "500".
  static std::string FormatForceShrunken(std::int64_t value);
  // Shrinks others too, with all their decimals: "9999", "12.345K".
  static std::string FormatWithShrunkValues(std::int64_t value, std::int64_t shrinkingThreshold = ShrinkingThreshold);

  // The pattern by which the player's language writes a balance.
  static std::string GetNumberFormat();
  // Shows the balance in the language's number format.
  static void InitializeWithFormat(widgets::BaseIncrementalCurrencyComponent& display, std::int64_t balance);
};

}  // namespace qs::utils
