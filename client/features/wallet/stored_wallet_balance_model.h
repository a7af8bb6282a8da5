#pragma once

#include <cstdint>

#include "base/event.h"

namespace qs::wallet {

// The kind of screen that a snapshot belongs to.
enum class StoredWalletBalanceViewType { None, UncollectedRewards, Starscapes, Seasons };

struct StoredWalletBalanceValues {
  std::int64_t Coins = 0;
  std::int64_t Gems = 0;
  std::int64_t Zarnels = 0;
  std::int64_t Diamonds = 0;
  std::int64_t NormalShards = 0;
  std::int64_t SpecialShards = 0;

  // Returns the gain from these values to `current`.
  StoredWalletBalanceValues GetValuesDifferences(const StoredWalletBalanceValues& current) const;

  bool operator==(const StoredWalletBalanceValues&) const = default;
};

// Remembers what a screen's counters showed when the player left it, so that they can count up from there when the
// player returns.
class IStoredWalletBalanceModel {
 public:
  virtual ~IStoredWalletBalanceModel() = default;

  // Asks the screen of that kind to store its snapshot now.
  Event<StoredWalletBalanceViewType> ViewBalanceValuesChange;
  void InvokeBalanceValuesChange(StoredWalletBalanceViewType view) { ViewBalanceValuesChange(view); }

  virtual void ResetStoredBalanceValues(StoredWalletBalanceViewType view) = 0;
  virtual void StoreBalanceValues(StoredWalletBalanceViewType view) = 0;
  // Returns the displayed balances if there is no snapshot.
  virtual StoredWalletBalanceValues GetStoredBalanceValues(StoredWalletBalanceViewType view) const = 0;
  virtual StoredWalletBalanceValues GetStoredAndCurrentBalanceValuesDifferences(
      StoredWalletBalanceViewType view) const = 0;
};

}  // namespace qs::wallet
