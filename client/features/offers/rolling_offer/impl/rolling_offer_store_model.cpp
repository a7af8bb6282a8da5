/*
 * Narrows the generic store to the rolling offer's catalog and looks products up by id.
 */
#include "client/features/offers/rolling_offer/impl/rolling_offer_store_model.h"

#include "client/features/payments/product_types.h"
#include "client/features/payments/store/store_product.h"

namespace qs::offers {

RollingOfferStoreModel::RollingOfferStoreModel() : GenericStoreModel({payments::CatalogType::RollingOffer}) {}

std::shared_ptr<payments::StoreProduct> RollingOfferStoreModel::GetStoreProduct(
    const std::vector<std::string>& productIds) const {
  const auto products = GetStoreProducts();
  // The order of the ids decides, not the store's: for ids A, B and a store listing B, A, the
  // result is A.
  for (const std::string& id : productIds) {
    for (const auto& each : products) {
      if (each->ProductId() == id) return each;
    }
  }
  return nullptr;
}

}  // namespace qs::offers
