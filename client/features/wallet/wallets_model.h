#pragma once

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "base/event.h"
#include "base/ordered_map.h"
#include "client/features/wallet/currency_type.h"

namespace qs::wallet {

// The wallets of all currencies except orbs, which have their own model. Asking for orbs here throws.
class IWalletsModel {
 public:
  // Coins, gems, Zarnel, diamonds, normal shards, special shards.
  using Balances = OrderedMap<CurrencyType, std::int64_t>;

  virtual ~IWalletsModel() = default;

  Event<CurrencyType, std::int64_t> DisplayBalanceChanged;
  Event<CurrencyType, std::int64_t> ServerBalanceChanged;

  // What the counters show.
  virtual const Balances& DisplayBalance() const = 0;
  std::int64_t DisplayBalance(CurrencyType currency) const { return DisplayBalance().at(currency); }
  // The balances that the backend reported.
  virtual const Balances& ServerBalance() const = 0;
  std::int64_t ServerBalance(CurrencyType currency) const { return ServerBalance().at(currency); }

  // Sets the displayed balance to the server balance. If the wallet is locked, this is deferred until it is unlocked.
  virtual void SynchroniseDisplayBalance(CurrencyType currency) = 0;
  void SynchroniseDisplayBalance(const std::vector<CurrencyType>& currencies) {
    for (const CurrencyType each : currencies) SynchroniseDisplayBalance(each);
  }
  // Locks or unlocks the wallet first.
  virtual void SynchroniseDisplayBalance(CurrencyType currency, bool canSynchronise) = 0;
  void SynchroniseDisplayBalance(const std::vector<CurrencyType>& currencies, bool canSynchronise) {
    for (const CurrencyType each : currencies) SynchroniseDisplayBalance(each, canSynchronise);
  }

  // The change lasts until the next synchronisation.
  virtual void IncrementDisplayBalance(CurrencyType currency, std::int64_t amount) = 0;
  void IncrementDisplayBalances(const std::vector<std::pair<CurrencyType, std::int64_t>>& amounts) {
    for (const auto& [currency, amount] : amounts) IncrementDisplayBalance(currency, amount);
  }

  // See IWalletModel::Withhold.
  [[nodiscard]] virtual std::shared_ptr<void> Withhold(CurrencyType currency, std::int64_t amount) = 0;
};

}  // namespace qs::wallet
