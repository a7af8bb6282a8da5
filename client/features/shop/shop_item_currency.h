#pragma once

#include <cstdint>

namespace qs::shop {

// What an item of the shop gives of one currency.
struct ShopItemCurrency {
  std::int64_t Value = 0;
  std::int64_t NonIncreasedValue = 0;  // before perks and sales raised it
  int PercentIncrease = 0;

  bool HasIncreasedValue() const { return Value != NonIncreasedValue; }
};

}  // namespace qs::shop
