#pragma once

#include <cstdint>

#include "base/event.h"
#include "client/wallet/currency_type.h"

namespace qs::wallet {

// The wallets of all currencies; the orbs have their own.
class IWalletsModel {
 public:
  virtual ~IWalletsModel() = default;

  Event<CurrencyType, std::int64_t> DisplayBalanceChanged;

  // What the counters show.
  virtual std::int64_t DisplayBalance(CurrencyType currency) const = 0;
  // Lets them show what the backend says, unless the wallet is held back; then it waits until that ends.
  virtual void SynchroniseDisplayBalance(CurrencyType currency) = 0;
  // Holds the wallet back or releases it first.
  virtual void SynchroniseDisplayBalance(CurrencyType currency, bool canSynchronise) = 0;
  // Until the next synchronisation.
  virtual void IncrementDisplayBalance(CurrencyType currency, std::int64_t amount) = 0;
};

}  // namespace qs::wallet
