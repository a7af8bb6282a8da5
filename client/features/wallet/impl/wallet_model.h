/*
 * Keeps two balances for a currency: the one known from the backend and the one that the counters
 * show. Service callbacks change the first; the second follows when it is synchronised, or moves
 * by explicit increments and decrements. A lock or a running round puts synchronisation off until
 * neither is left. Rewards that the player hasn't been shown yet can be withheld, which keeps a
 * synchronised counter below the server balance by their sum.
 */
#pragma once

#include <memory>
#include <optional>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/wallet/wallet_service.h"

namespace qs::wallet {

// Virtual inheritance leaves a currency's wallet with a single IWalletModel, though its own
// interface derives from that too.
class WalletModel : public Model, public virtual IWalletModel {
 public:
  explicit WalletModel(IWalletService& service) : _service(service) {}

  void Initialize() override;
  void Reset() override;

  collections::IBindableProperty<std::int64_t>& ServerBalance() override { return _serverBalance; }
  collections::IBindableProperty<std::int64_t>& DisplayBalance() override { return _displayBalance; }

  void SynchronizeDisplayBalance() override;
  void DecrementDisplayBalance(std::int64_t amount) override;
  void IncrementDisplayBalance(std::int64_t amount) override;
  Action DeferIncrement(std::int64_t amount) override;
  // Hides at most what the counter doesn't show yet: with 150 on the server, 100 displayed and 80
  // requested, it hides 50. If nothing is left to hide, it returns null. Releasing the handle ends
  // the withholding.
  std::shared_ptr<void> Withhold(std::int64_t amount) override;

  bool CanSynchronizeDisplayBalance() const override { return _canSynchronize; }
  void SetCanSynchronizeDisplayBalance(bool canSynchronize) override;
  void SetIsInRound(bool isInRound) override;
  void EndRound(std::int64_t win) override;
  bool NeedsToSynchronizeDisplayBalance() const override { return _needsToSynchronize; }

 protected:
  // These two hooks receive the service's callbacks, so a derived wallet can hold additions back.
  virtual void OnServerBalanceAdded(std::int64_t amount) { AddServerBalance(amount); }
  virtual void SetServerBalance(std::int64_t balance) { _serverBalance.Set(balance); }
  void AddServerBalance(std::int64_t amount);

 private:
  // What a synchronised counter shows.
  std::int64_t ShownPart() const;
  std::int64_t RevealWithheld();  // returns it

  collections::MutableBindableProperty<std::int64_t> _serverBalance;
  collections::MutableBindableProperty<std::int64_t> _displayBalance;
  IWalletService& _service;
  bool _canSynchronize = true;
  bool _isInRound = false;
  // A synchronisation was requested while the wallet was locked or in a round. Lifting either one
  // tries again.
  bool _needsToSynchronize = false;
  // Counts completed synchronisations. If the count has changed since the round began, the counter
  // may include the win already, so EndRound doesn't add it.
  int _synchronizations = 0;
  // Shared with the handles from Withhold, which subtract their part on release. Revealing puts a
  // new sum in place, so older handles then change only the abandoned one.
  std::shared_ptr<std::int64_t> _withheld = std::make_shared<std::int64_t>(0);
  std::optional<int> _synchronizationsBeforeRound;  // absent unless a win is still to be counted
};

template <class Contract, class Service>
class CurrencyWalletModel final : public WalletModel, public Contract {
 public:
  CurrencyWalletModel() : WalletModel(Inject<Service>()) {}
};

using CoinWalletModel = CurrencyWalletModel<ICoinWalletModel, ICoinWalletService>;
using GemWalletModel = CurrencyWalletModel<IGemWalletModel, IGemWalletService>;
using DiamondWalletModel = CurrencyWalletModel<IDiamondWalletModel, IDiamondWalletService>;
using ZarnelWalletModel = CurrencyWalletModel<IZarnelWalletModel, IZarnelWalletService>;
using NormalShardsWalletModel = CurrencyWalletModel<INormalShardsWalletModel, INormalShardsWalletService>;
using SpecialShardsWalletModel = CurrencyWalletModel<ISpecialShardsWalletModel, ISpecialShardsWalletService>;

}  // namespace qs::wallet
