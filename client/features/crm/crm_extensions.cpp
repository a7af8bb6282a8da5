#include "client/features/crm/crm_extensions.h"

#include <algorithm>

#include "api/payments/records.h"

namespace qs::crm {

std::shared_ptr<const CrmStoreProduct> CrmExtensions::FindStoreProduct(
    const std::vector<std::shared_ptr<const CrmStoreProduct>>& products, const std::string& productId, int index) {
  const auto isWanted = [&](const std::shared_ptr<const CrmStoreProduct>& each) {
    return each->Product->ProductId == productId;
  };
  if (index >= 0 && index < std::ssize(products) && isWanted(products[index])) return products[index];
  const auto found = std::ranges::find_if(products, isWanted);
  return found == products.end() ? nullptr : *found;
}

}  // namespace qs::crm
