#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/crm/forward.h"
#include "client/features/crm/crm_store_product.h"

namespace qs::crm {

class ICrmItem;

struct CrmExtensions {
  // Whether the target's product is sold in the web store instead of the platform's.
  static bool IsAppChargeCheckoutTarget(const std::shared_ptr<api::crm::ICrmTarget>& target);

  static bool Sells(const api::crm::ICrmCatalogTarget& target, const std::string& productId);

  // The first product of the first catalog that is not for upsales. Null if the target has no such catalog.
  static std::shared_ptr<const CrmStoreProduct> GetStoreProduct(const ICrmItem& crm,
                                                                const std::shared_ptr<api::crm::ICrmTarget>& target);

  // Returns the product at that position if its id matches, else the first with that id, or null. The list may have
  // gaps.
  static std::shared_ptr<const CrmStoreProduct> FindStoreProduct(
      const std::vector<std::shared_ptr<const CrmStoreProduct>>& products, const std::string& productId, int index);
};

}  // namespace qs::crm
