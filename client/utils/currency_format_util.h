#pragma once

#include <cstdint>
#include <string>

namespace qs::utils {

// How amounts of coins, gems and points are written.
struct CurrencyFormatUtil {
  // "15,500". Shrunk, round thousands, millions and billions from 10,000 on are "10K" with the language's letter.
  static std::string Format(std::int64_t value, bool useShrinking);
};

}  // namespace qs::utils
