#pragma once

#include <cstdint>

namespace qs::analytics {

// Gives analytics the balance that every event carries. The wallet binds it.
class ICoinBalanceProvider {
 public:
  virtual ~ICoinBalanceProvider() = default;
  // The server balance, which can be ahead of the displayed one.
  virtual std::int64_t CoinBalance() const = 0;
};

}  // namespace qs::analytics
