/*
 * Unlocks six wallets and makes their counters show the current balances. Orbs aren't among them.
 */
#pragma once

#include "base/container.h"
#include "client/features/wallet/refresh_wallet_command.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::wallet {

class RefreshWalletCommand final : public Object, public IRefreshWalletCommand {
 public:
  void Execute() override {
    // Unlocking already synchronises a wallet that had put an update off; the second loop covers
    // the rest. A wallet in a round still waits until the round ends.
    for (IWalletModel* each : _wallets) each->SetCanSynchronizeDisplayBalance(true);
    for (IWalletModel* each : _wallets) each->SynchronizeDisplayBalance();
  }

 private:
  IWalletModel* const _wallets[6] = {&Inject<IZarnelWalletModel>(),       &Inject<ICoinWalletModel>(),
                                     &Inject<IGemWalletModel>(),          &Inject<IDiamondWalletModel>(),
                                     &Inject<INormalShardsWalletModel>(), &Inject<ISpecialShardsWalletModel>()};
};

}  // namespace qs::wallet
