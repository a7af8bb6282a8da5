#pragma once

#include <cstdint>
#include <string>

namespace qs::account {

// The backend's balances by currency name, including currencies that have no wallet, such as an event's keys.
class ICurrenciesModel {
 public:
  virtual ~ICurrenciesModel() = default;
  // 0 for a currency that the backend has not sent.
  virtual std::int64_t GetServerBalance(const std::string& currencyType) const = 0;
};

}  // namespace qs::account
