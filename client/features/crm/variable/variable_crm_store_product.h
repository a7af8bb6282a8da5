#pragma once

#include <memory>
#include <vector>

#include "api/crm/forward.h"
#include "client/features/crm/crm_store_product.h"

namespace qs::payments {
class StoreProduct;
}

namespace qs::crm {

// A product that a variable CRM offers.
struct VariableCrmStoreProduct : CrmStoreProduct {
  int TargetIndex = 0;  // of the target that sells it, if the CRM has several
  std::vector<std::shared_ptr<api::crm::ICrmTargetRewardPack>> RewardPacks;
  std::shared_ptr<payments::StoreProduct> StoreProduct;  // has the local price; null until that is loaded
};

// In the order of the template's tiles.
using VariableCrmStoreProducts = std::vector<std::shared_ptr<const VariableCrmStoreProduct>>;

}  // namespace qs::crm
