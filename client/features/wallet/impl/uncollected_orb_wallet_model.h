/*
 * Holds announced orbs in a queue instead of adding them to the server balance at once, by
 * overriding the two hooks that the base class subscribes to its service.
 */
#pragma once

#include <deque>

#include "client/features/wallet/impl/wallet_model.h"

namespace qs::wallet {

class UncollectedOrbWalletModel final : public WalletModel, public IUncollectedOrbWalletModel {
 public:
  UncollectedOrbWalletModel() : WalletModel(Inject<IUncollectedOrbWalletService>()) {}

  void Reset() override;

  void UpdateBalance() override;
  void SynchroniseQueuedBalance() override;
  void ForceSynchroniseDisplayBalance() override;

 private:
  void OnServerBalanceAdded(std::int64_t amount) override { _queuedAmounts.push_back(amount); }
  void SetServerBalance(std::int64_t balance) override;

  // Oldest first. Each entry is one announcement and can stand for several orbs.
  std::deque<std::int64_t> _queuedAmounts;
};

}  // namespace qs::wallet
