#pragma once

#include <cstdint>

namespace qs::shop {

// The amount of one currency that a shop item grants.
struct ShopItemCurrency {
  std::int64_t Value = 0;
  std::int64_t NonIncreasedValue = 0;  // before perks and sales raised it
  int PercentIncrease = 0;

  bool HasIncreasedValue() const { return Value != NonIncreasedValue; }
};

}  // namespace qs::shop
