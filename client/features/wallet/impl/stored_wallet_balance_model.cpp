/*
 * Reads the six display balances and compares them with the snapshot of a view. A view without a
 * snapshot gets the current balances instead, so its difference is zero in all six currencies.
 */
#include "client/features/wallet/impl/stored_wallet_balance_model.h"

#include "client/features/wallet/balance_math.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::wallet {

// The result is current minus this snapshot, so a gain is positive: with 100 stored coins, 130
// current ones give 30 and 80 current ones give -20.
StoredWalletBalanceValues StoredWalletBalanceValues::GetValuesDifferences(
    const StoredWalletBalanceValues& current) const {
  return {.Coins = Minus(current.Coins, Coins),
          .Gems = Minus(current.Gems, Gems),
          .Zarnels = Minus(current.Zarnels, Zarnels),
          .Diamonds = Minus(current.Diamonds, Diamonds),
          .NormalShards = Minus(current.NormalShards, NormalShards),
          .SpecialShards = Minus(current.SpecialShards, SpecialShards)};
}

StoredWalletBalanceValues StoredWalletBalanceModel::GetStoredBalanceValues(StoredWalletBalanceViewType view) const {
  const auto found = _stored.find(view);
  return found == _stored.end() ? Current() : found->second;
}

StoredWalletBalanceValues StoredWalletBalanceModel::GetStoredAndCurrentBalanceValuesDifferences(
    StoredWalletBalanceViewType view) const {
  return GetStoredBalanceValues(view).GetValuesDifferences(Current());
}

StoredWalletBalanceValues StoredWalletBalanceModel::Current() const {
  // Uses display balances rather than server balances, so a snapshot matches what the counters
  // showed at that moment.
  return {.Coins = _coins.DisplayBalance().Value(),
          .Gems = _gems.DisplayBalance().Value(),
          .Zarnels = _zarnel.DisplayBalance().Value(),
          .Diamonds = _diamonds.DisplayBalance().Value(),
          .NormalShards = _normalShards.DisplayBalance().Value(),
          .SpecialShards = _specialShards.DisplayBalance().Value()};
}

}  // namespace qs::wallet
