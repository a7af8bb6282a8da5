/*
 * Releases announced orbs into the server balance, one announcement at a time or all at once.
 */
#include "client/features/wallet/impl/uncollected_orb_wallet_model.h"

#include <utility>

#include "client/features/wallet/balance_math.h"

namespace qs::wallet {

void UncollectedOrbWalletModel::Reset() {
  WalletModel::Reset();
  _queuedAmounts.clear();
}

// A new count already includes the orbs that were announced before it.
void UncollectedOrbWalletModel::SetServerBalance(std::int64_t balance) {
  WalletModel::SetServerBalance(balance);
  _queuedAmounts.clear();
}

void UncollectedOrbWalletModel::UpdateBalance() {
  if (_queuedAmounts.empty()) return;
  const std::int64_t oldest = _queuedAmounts.front();
  // Removed before the balance notifies its listeners, so a listener that calls UpdateBalance gets
  // the next amount, not this one again.
  _queuedAmounts.pop_front();
  AddServerBalance(oldest);
}

void UncollectedOrbWalletModel::SynchroniseQueuedBalance() {
  std::int64_t sum = 0;
  // Queued amounts of 2, 1 and 3 become a single addition of 6.
  for (const std::int64_t each : std::exchange(_queuedAmounts, {})) sum = Plus(sum, each);
  AddServerBalance(sum);
}

void UncollectedOrbWalletModel::ForceSynchroniseDisplayBalance() {
  // Unlocks first, because a locked wallet would only note the request.
  SetCanSynchronizeDisplayBalance(true);
  SynchronizeDisplayBalance();
}

}  // namespace qs::wallet
