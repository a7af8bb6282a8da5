/*
 * Remembers what the wallets showed at a moment chosen for each view type, so that the change
 * since then can be asked for later. Storing again overwrites the earlier snapshot of that view.
 * Reading doesn't remove it, so it lasts until the view or the whole model is reset.
 */
#pragma once

#include <map>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/wallet/stored_wallet_balance_model.h"

namespace qs::wallet {

class ICoinWalletModel;
class IDiamondWalletModel;
class IGemWalletModel;
class INormalShardsWalletModel;
class ISpecialShardsWalletModel;
class IZarnelWalletModel;

class StoredWalletBalanceModel final : public Model, public IStoredWalletBalanceModel {
 public:
  void Reset() override { _stored.clear(); }  // no screen survives the restart to show them

  void ResetStoredBalanceValues(StoredWalletBalanceViewType view) override { _stored.erase(view); }
  void StoreBalanceValues(StoredWalletBalanceViewType view) override { _stored[view] = Current(); }
  StoredWalletBalanceValues GetStoredBalanceValues(StoredWalletBalanceViewType view) const override;
  StoredWalletBalanceValues GetStoredAndCurrentBalanceValuesDifferences(
      StoredWalletBalanceViewType view) const override;

 private:
  StoredWalletBalanceValues Current() const;

  // A missing key means that nothing is stored, which differs from a snapshot of zeros: only a
  // missing one falls back to the current balances.
  std::map<StoredWalletBalanceViewType, StoredWalletBalanceValues> _stored;

  // Reads each wallet directly: IWalletsModel still holds the old balance while earlier listeners run.
  ICoinWalletModel& _coins = Inject<ICoinWalletModel>();
  IGemWalletModel& _gems = Inject<IGemWalletModel>();
  IZarnelWalletModel& _zarnel = Inject<IZarnelWalletModel>();
  IDiamondWalletModel& _diamonds = Inject<IDiamondWalletModel>();
  INormalShardsWalletModel& _normalShards = Inject<INormalShardsWalletModel>();
  ISpecialShardsWalletModel& _specialShards = Inject<ISpecialShardsWalletModel>();
};

}  // namespace qs::wallet
