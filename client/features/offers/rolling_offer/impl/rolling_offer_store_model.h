#pragma once

#include "client/features/store/generic_store_model.h"

namespace qs::offers {

class RollingOfferStoreModel final : public store::GenericStoreModel {
 public:
  RollingOfferStoreModel();

  // The first of these products that the store has. Null if it has none.
  std::shared_ptr<payments::StoreProduct> GetStoreProduct(const std::vector<std::string>& productIds) const;
};

}  // namespace qs::offers
