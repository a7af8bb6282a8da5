#pragma once

#include <cstdint>
#include <string>

namespace qs::utils {

struct TradePointFormatUtil {
  // "99,999", then whole thousands and millions: "250K", "2M".
  static std::string Format(std::int64_t value);
};

struct CollectablesSetItemPointUtil {
  // With shrinking, multiples of 100 from 1000 up become "1.5K"; any other value is written as "1,550".
  static std::string Format(std::int64_t value, bool useShrinking);
};

}  // namespace qs::utils
