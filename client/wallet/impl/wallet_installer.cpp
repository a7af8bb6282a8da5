/*
 * Binds the wallet interfaces to their implementations: the models that hold balances, the
 * services and the command that refreshes them. Nothing calls the installer by name; the constant
 * at the end is set up during static initialisation and brings it into the composition.
 */
#include "client/app/composition.h"
#include "client/app/installer.h"
#include "client/wallet/impl/refresh_wallet_command.h"
#include "client/wallet/impl/stored_wallet_balance_model.h"
#include "client/wallet/impl/wallet_model.h"
#include "client/wallet/impl/wallet_service.h"
#include "client/wallet/impl/wallets_model.h"

namespace qs::wallet {
namespace {

class WalletInstaller final : public Installer {
  void BindModels() override {
    // A currency has a model here and a service of the same name below, so a new one needs both
    // lines. The combined and the stored balances have no service.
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
  }

  void BindCommands() override { Transient<IRefreshWalletCommand, RefreshWalletCommand>(); }
};

const CompositionStep kStep("WalletInstaller", Install<WalletInstaller>);

}  // namespace
}  // namespace qs::wallet
