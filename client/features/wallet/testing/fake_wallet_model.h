/*
 * Gives tests simple wallets: a template implements a wallet contract on two balances that can be
 * set directly, and a class for the orbs derives from it and notes calls instead. In the template
 * a call takes effect at once, without holds, rounds or withheld amounts.
 */
#pragma once

#include <string>

#include "base/object.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::wallet {

// The wallet of one currency, whose two balances the test sets:
//   struct Coins final : Object, FakeWalletModel<ICoinWalletModel> {};
template <class Contract>
class FakeWalletModel : public Contract {
 public:
  collections::MutableBindableProperty<std::int64_t> Server;
  collections::MutableBindableProperty<std::int64_t> Display;

  collections::IBindableProperty<std::int64_t>& ServerBalance() override { return Server; }
  collections::IBindableProperty<std::int64_t>& DisplayBalance() override { return Display; }
  void SynchronizeDisplayBalance() override { Display.Set(Server.Value()); }
  void DecrementDisplayBalance(std::int64_t amount) override { Display.Set(Display.Value() - amount); }
  void IncrementDisplayBalance(std::int64_t amount) override { Display.Set(Display.Value() + amount); }
  Action DeferIncrement(std::int64_t amount) override {
    // Captures a plain `this`, so the fake has to outlive the action. Running it twice adds the
    // amount twice, and Server sets no limit.
    return [this, amount] { IncrementDisplayBalance(amount); };
  }
  std::shared_ptr<void> Withhold(std::int64_t) override { return nullptr; }
  bool CanSynchronizeDisplayBalance() const override { return true; }
  void SetCanSynchronizeDisplayBalance(bool) override {}
  void SetIsInRound(bool) override {}
  // Adds the win in every case, since SetIsInRound keeps no state here.
  void EndRound(std::int64_t win) override { IncrementDisplayBalance(win); }
  bool NeedsToSynchronizeDisplayBalance() const override { return false; }
};

// Records how it was locked and synchronised.
class FakeOrbWallet final : public Object, public FakeWalletModel<IUncollectedOrbWalletModel> {
 public:
  // Leaves Display as it is, unlike the base class.
  void SynchronizeDisplayBalance() override { Calls += "synchronise "; }
  void SetCanSynchronizeDisplayBalance(bool can) override { Calls += can ? "allow " : "hold "; }
  void UpdateBalance() override {}
  void SynchroniseQueuedBalance() override {}
  void ForceSynchroniseDisplayBalance() override {}

  // The calls in order, each followed by a space: holding and then synchronising gives "hold
  // synchronise ".
  std::string Calls;
};

}  // namespace qs::wallet
