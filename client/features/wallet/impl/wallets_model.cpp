/*
 * Gathers the wallets of six currencies behind one interface that takes the currency as an
 * argument. The constructor fills the member list, Initialize copies both balances of the members
 * into maps and follows their changes, and the other methods look up a wallet and pass the call
 * on. A command thus goes down to the wallet, and its effect comes back through OnChange into the
 * map and the event.
 */
#include "client/features/wallet/impl/wallets_model.h"

#include "base/container.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::wallet {

WalletsModel::WalletsModel() {
  Add(CurrencyType::Coins, Inject<ICoinWalletModel>());
  Add(CurrencyType::Gems, Inject<IGemWalletModel>());
  Add(CurrencyType::Zarnel, Inject<IZarnelWalletModel>());
  Add(CurrencyType::Diamonds, Inject<IDiamondWalletModel>());
  Add(CurrencyType::NormalShards, Inject<INormalShardsWalletModel>());
  Add(CurrencyType::SpecialShards, Inject<ISpecialShardsWalletModel>());
}

void WalletsModel::Add(CurrencyType currency, IWalletModel& wallet) { _members.push_back({currency, wallet}); }

void WalletsModel::Initialize() {
  const auto mirror = [this](CurrencyType currency, auto& source, Balances& balances,
                             Event<CurrencyType, std::int64_t>& changed) {
    // The first copy raises no event, so a listener has to read the starting value from the map.
    balances[currency] = source.Value();
    source.OnChange += {this, [currency, &balances, &changed](std::int64_t balance) {
                          // The map is written before the event fires, so a listener that reads it
                          // sees the balance it was told.
                          balances[currency] = balance;
                          changed(currency, balance);
                        }};
  };
  for (const Member& each : _members) {
    mirror(each.Currency, each.Wallet.DisplayBalance(), _displayBalance, DisplayBalanceChanged);
    mirror(each.Currency, each.Wallet.ServerBalance(), _serverBalance, ServerBalanceChanged);
  }
}

void WalletsModel::SynchroniseDisplayBalance(CurrencyType currency) { WalletOf(currency).SynchronizeDisplayBalance(); }

void WalletsModel::SynchroniseDisplayBalance(CurrencyType currency, bool canSynchronise) {
  IWalletModel& wallet = WalletOf(currency);
  // The flag goes first: false makes the wallet put off the synchronisation that follows, true
  // lets it happen.
  wallet.SetCanSynchronizeDisplayBalance(canSynchronise);
  wallet.SynchronizeDisplayBalance();
}

void WalletsModel::IncrementDisplayBalance(CurrencyType currency, std::int64_t amount) {
  WalletOf(currency).IncrementDisplayBalance(amount);
}

std::shared_ptr<void> WalletsModel::Withhold(CurrencyType currency, std::int64_t amount) {
  return WalletOf(currency).Withhold(amount);
}

IWalletModel& WalletsModel::WalletOf(CurrencyType currency) const {
  for (const Member& each : _members) {
    if (each.Currency == currency) return each.Wallet;
  }
  throw KeyNotFoundException("There is no wallet of " + EnumName(currency) + " among these");
}

}  // namespace qs::wallet
