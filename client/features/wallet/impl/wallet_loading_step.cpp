#include "client/core/wiring/loading_order.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::wallet {
namespace {

// The orb balance is synchronised separately, with the uncollected rewards.
void ShowBalances(IWalletsModel& wallets) {
  using enum CurrencyType;
  for (const CurrencyType each : {Coins, Zarnel, Gems, Diamonds, NormalShards, SpecialShards}) {
    wallets.SynchroniseDisplayBalance(each);
  }
}

const preloader::LoadingStep kWalletLoadingStepLoadingStep("WalletsModel",
                                                           preloader::With<IWalletsModel>(ShowBalances));

}  // namespace
}  // namespace qs::wallet
