/*
 * Declares the store model of the supreme wheel: it holds the one product on offer and answers
 * questions about price, id and availability, while payments run through the generic store model.
 */
#pragma once

#include "client/features/daily_spin/daily_supreme_spin_store_model.h"
#include "client/features/store/generic_store_model.h"

namespace qs::app {
class IBackgroundRestartManager;
}
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::daily_spin {

class DailySupremeSpinStoreModel final : public store::GenericStoreModel, public IDailySupremeSpinStoreModel {
 public:
  DailySupremeSpinStoreModel();

  void Initialize() override;
  void Reset() override;

  bool CanPurchaseSupremeWheel() const override { return _canPurchase; }
  std::optional<std::string> ProductPrice() const override;
  const std::string& ItemId() const override { return _itemId; }
  // Buys the product held here; the inherited overload, which takes a product, stays private.
  void PurchaseProduct() override;
  std::shared_ptr<IPromise<>> ReloadSupremeSpinCatalog() override;

 private:
  using GenericStoreModel::PurchaseProduct;

  void LoadProductFromCatalog();
  void OnPurchased(const std::shared_ptr<const store::TransactionResult>& result);
  void OnPurchaseFailed(const errors::Error& error);
  void OnPurchaseCancelled();

  Container& _container = Inject<Container>();
  app::IBackgroundRestartManager& _backgroundRestarts = Inject<app::IBackgroundRestartManager>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();

  std::shared_ptr<payments::StoreProduct> _product;
  std::string _itemId;
  // Not the same as having a product: a load while purchases are disabled sets it to false, even
  // if _product is still set.
  bool _canPurchase = false;
};

}  // namespace qs::daily_spin
