#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/crm/crm_store_product.h"

namespace qs::crm {

struct CrmExtensions {
  // Returns the product at that position if its id matches, else the first with that id, or null.
  static std::shared_ptr<const CrmStoreProduct> FindStoreProduct(
      const std::vector<std::shared_ptr<const CrmStoreProduct>>& products, const std::string& productId, int index);
};

}  // namespace qs::crm
