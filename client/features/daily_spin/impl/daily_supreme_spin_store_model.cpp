/*
 * Sells the supreme wheel. When the catalogs have loaded, the first product found becomes the one
 * on offer, and its price and id are read from it. A purchase blocks restarts in the background
 * until one of three callbacks ends it, and its outcome is passed on through PurchaseSuccess or
 * PurchasedFailed.
 */
#include "client/features/daily_spin/impl/daily_supreme_spin_store_model.h"

#include "base/scope_guard.h"
#include "client/core/app/background_restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/features/payments/product_types.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/store/store_model.h"
#include "client/features/store/store_product_extensions.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::daily_spin {

using errors::PaymentError;

DailySupremeSpinStoreModel::DailySupremeSpinStoreModel() : GenericStoreModel({payments::CatalogType::PremiumWheel}) {}

void DailySupremeSpinStoreModel::Initialize() {
  StoreModel().CatalogsLoaded += {this, &DailySupremeSpinStoreModel::LoadProductFromCatalog};
}

void DailySupremeSpinStoreModel::Reset() {
  _product = nullptr;
  _itemId.clear();
  _canPurchase = false;
}

void DailySupremeSpinStoreModel::LoadProductFromCatalog() {
  // The product is left as it is; only the permission to buy goes.
  if (IsPurchaseDisabled()) {
    _canPurchase = false;
    return;
  }
  const auto products = GetStoreProducts();
  _product = products.empty() ? nullptr : products.front();
  if (_product) {
    _itemId = _product->ProductId();
    SupremeSpinWheelUpdated(_product);
  }
  _canPurchase = _product != nullptr;
}

std::optional<std::string> DailySupremeSpinStoreModel::ProductPrice() const {
  if (!_product) return std::nullopt;
  return store::StoreProductExtensions::GetLocalizedPrice(*_product);
}

// The payment lasts longer than the popup, if that is closed meanwhile. This model ends it then.
void DailySupremeSpinStoreModel::PurchaseProduct() {
  // The store can lose the product while the player looks at its price.
  if (!_product) return PurchasedFailed(PaymentError::LoadCatalog());
  // Comes after the check for a product, since that early return reaches no callback that would
  // lift the block.
  _backgroundRestarts.BlockRestartInBackground();
  GenericStoreModel::PurchaseProduct(_product, {this, &DailySupremeSpinStoreModel::OnPurchased},
                                     {this, &DailySupremeSpinStoreModel::OnPurchaseFailed},
                                     {this, &DailySupremeSpinStoreModel::OnPurchaseCancelled});
}

void DailySupremeSpinStoreModel::OnPurchased(const std::shared_ptr<const store::TransactionResult>& result) {
  // Set up before the listeners are called, so the block is lifted after them, even if one throws.
  const ScopeGuard atEnd(Action(&_container, [this] { _backgroundRestarts.UnblockRestartInBackground(); }));
  // Usually the popup counts the coins up at the end of the spin.
  if (PurchaseSuccess.IsEmpty()) _wallets.SynchroniseDisplayBalance(wallet::CurrencyType::Coins);
  PurchaseSuccess(*result);
}

void DailySupremeSpinStoreModel::OnPurchaseFailed(const errors::Error& error) {
  const ScopeGuard atEnd(Action(&_container, [this] { _backgroundRestarts.UnblockRestartInBackground(); }));
  PurchasedFailed(error);
}

// Goes the way of a failure, so the block is lifted here too and listeners get PaymentUserCanceled
// as the error.
void DailySupremeSpinStoreModel::OnPurchaseCancelled() { OnPurchaseFailed(PaymentError::PaymentUserCanceled()); }

// The store does not announce that single catalogs were loaded.
std::shared_ptr<IPromise<>> DailySupremeSpinStoreModel::ReloadSupremeSpinCatalog() {
  // The load is chained to the reload, so whoever waits for the promise finds the new product in
  // place.
  return StoreModel()
      .ReloadCatalog({payments::CatalogType::PremiumWheel})
      ->Then({this, &DailySupremeSpinStoreModel::LoadProductFromCatalog});
}

}  // namespace qs::daily_spin
