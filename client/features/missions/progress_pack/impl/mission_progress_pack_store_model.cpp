/*
 * Keeps one product of the store catalog and offers its price and purchase. Each load of the
 * catalogs picks the product anew, and until one has been found the price is empty and a purchase
 * fails at once.
 */
#include "client/features/missions/progress_pack/impl/mission_progress_pack_store_model.h"

#include "client/core/errors/error_catalogue.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/store/store_model.h"
#include "client/features/store/store_product_extensions.h"

namespace qs::missions {

void MissionProgressPackStoreModel::Initialize() {
  StoreModel().CatalogsLoaded += {this, &MissionProgressPackStoreModel::LoadProductFromCatalog};
}

std::string MissionProgressPackStoreModel::ProductPrice() const {
  return _product ? store::StoreProductExtensions::GetLocalizedPrice(*_product) : std::string();
}

void MissionProgressPackStoreModel::LoadProductFromCatalog() {
  const auto products = GetStoreProducts();
  // Without products the former one is dropped, so an outdated price is not shown.
  _product = products.empty() ? nullptr : products.front();
}

void MissionProgressPackStoreModel::PurchaseProduct(
    std::function<void(std::shared_ptr<const store::TransactionResult>)> onSuccess,
    std::function<void(const errors::Error&)> onFailed, std::function<void()> onCancelled) {
  // The store can lose the product while the player looks at its price.
  if (!_product) return onFailed(errors::PaymentError::LoadCatalog());
  // Four arguments select the inherited overload, so this does not call itself.
  PurchaseProduct(_product, std::move(onSuccess), std::move(onFailed), std::move(onCancelled));
}

}  // namespace qs::missions
