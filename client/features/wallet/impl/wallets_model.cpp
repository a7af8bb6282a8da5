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

void WalletsModel::Add(CurrencyType currency, IWalletModel& wallet) {
  const auto mirror = [this, currency](Balances& balances, Event<CurrencyType, std::int64_t>& changed) {
    return Callback<std::int64_t>(this, [currency, &balances, &changed](std::int64_t balance) {
      balances[currency] = balance;
      changed(currency, balance);
    });
  };
  _members.push_back(
      {currency, wallet, mirror(_displayBalance, DisplayBalanceChanged), mirror(_serverBalance, ServerBalanceChanged)});
}

void WalletsModel::Initialize() {
  for (const Member& each : _members) {
    _displayBalance[each.Currency] = each.Wallet.DisplayBalance().Value();
    _serverBalance[each.Currency] = each.Wallet.ServerBalance().Value();
    each.Wallet.DisplayBalance().OnChange += each.OnDisplayBalance;
    each.Wallet.ServerBalance().OnChange += each.OnServerBalance;
  }
}

void WalletsModel::SynchroniseDisplayBalance(CurrencyType currency) { WalletOf(currency).SynchronizeDisplayBalance(); }

void WalletsModel::SynchroniseDisplayBalance(CurrencyType currency, bool canSynchronise) {
  IWalletModel& wallet = WalletOf(currency);
  wallet.SetCanSynchronizeDisplayBalance(canSynchronise);
  wallet.SynchronizeDisplayBalance();
}

void WalletsModel::IncrementDisplayBalance(CurrencyType currency, std::int64_t amount) {
  WalletOf(currency).IncrementDisplayBalance(amount);
}

IWalletModel& WalletsModel::WalletOf(CurrencyType currency) const {
  for (const Member& each : _members) {
    if (each.Currency == currency) return each.Wallet;
  }
  throw KeyNotFoundException("There is no wallet of " + EnumName(currency) + " among these");
}

}  // namespace qs::wallet
