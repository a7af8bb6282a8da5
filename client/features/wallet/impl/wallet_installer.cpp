/*
 * Wires the wallet feature: a balance model and a backend service for each of six currencies, the
 * models that work across them, the refresh command and the trade APIs. Each currency model
 * injects its service in its constructor, so a currency needs both bindings. A loading step then
 * brings the counters up to the balances.
 */
#include "api/trade/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/wallet/impl/coin_balance_provider.h"
#include "client/features/wallet/impl/refresh_wallet_command.h"
#include "client/features/wallet/impl/stored_wallet_balance_model.h"
#include "client/features/wallet/impl/wallet_model.h"
#include "client/features/wallet/impl/wallet_service.h"
#include "client/features/wallet/impl/wallets_model.h"

namespace qs::wallet {
namespace {

class WalletInstaller final : public Installer {
  void BindModels() override {
    Model<IGemWalletModel, GemWalletModel>();
    Model<IDiamondWalletModel, DiamondWalletModel>();
    Model<IWalletsModel, WalletsModel>();
    Model<IZarnelWalletModel, ZarnelWalletModel>();
    Model<INormalShardsWalletModel, NormalShardsWalletModel>();
    Model<ISpecialShardsWalletModel, SpecialShardsWalletModel>();
    Model<ICoinWalletModel, CoinWalletModel>();
    Model<IStoredWalletBalanceModel, StoredWalletBalanceModel>();
  }

  void BindServices() override {
    Model<ICoinWalletService, CoinWalletService>();
    Model<IZarnelWalletService, ZarnelWalletService>();
    Model<IGemWalletService, GemWalletService>();
    Model<IDiamondWalletService, DiamondWalletService>();
    Model<INormalShardsWalletService, NormalShardsWalletService>();
    Model<ISpecialShardsWalletService, SpecialShardsWalletService>();
    // Holds nothing but a reference to the coin wallet, so one shared instance is enough.
    Single<analytics::ICoinBalanceProvider, CoinBalanceProvider>();
  }

  // The command keeps no state between executions, so a new one for each request loses nothing.
  void BindCommands() override { Transient<IRefreshWalletCommand, RefreshWalletCommand>(); }
};

// The orb balance is synchronised separately, with the uncollected rewards.
void ShowBalances(IWalletsModel& wallets) {
  using enum CurrencyType;
  // Covers the six currencies that are bound above. A new currency has to be added here as well,
  // or this step leaves its counter alone.
  for (const CurrencyType each : {Coins, Zarnel, Gems, Diamonds, NormalShards, SpecialShards}) {
    wallets.SynchroniseDisplayBalance(each);
  }
}

const CompositionStep kSteps[] = {
    {"WalletInstaller", Install<WalletInstaller>},
    {"TradeActionsApi", BindSingle<api::trade::ITradeActionsApi, api::trade::TradeActionsApi>},
    {"TradeActionsPerformApi", BindSingle<api::trade::ITradeActionsPerformApi, api::trade::TradeActionsPerformApi>},
};

// A server balance that arrives doesn't move the display balance by itself, and Reset leaves that
// at zero. This step makes the counters take over what the wallets have received.
const preloader::LoadingStep kLoadingSteps[] = {
    {"WalletsModel", preloader::With<IWalletsModel>(ShowBalances)},
};

}  // namespace
}  // namespace qs::wallet
