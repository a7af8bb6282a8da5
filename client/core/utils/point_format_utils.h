#pragma once

#include <cstdint>
#include <string>

namespace qs::utils {

struct TradePointFormatUtil {
  // "99,999", then whole thousands and millions: "250K", "2M".
  static std::string Format(std::int64_t value);
};

struct CollectablesSetItemPointUtil {
  // Shrunk, hundreds from 1000 on are "1.5K"; anything else is "1,550".
  static std::string Format(std::int64_t value, bool useShrinking);
};

}  // namespace qs::utils
