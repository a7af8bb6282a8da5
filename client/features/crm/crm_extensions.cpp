#include "client/features/crm/crm_extensions.h"

#include <algorithm>

#include "api/payments/records.h"

namespace qs::crm {

std::shared_ptr<ICrmStoreProduct> CrmExtensions::FindStoreProduct(
    const std::vector<std::shared_ptr<ICrmStoreProduct>>& products, const std::string& productId, int index) {
  const auto isWanted = [&](const std::shared_ptr<ICrmStoreProduct>& each) {
    return each->Product->ProductId == productId;
  };
  if (index >= 0 && index < std::ssize(products) && isWanted(products[index])) return products[index];
  const auto found = std::ranges::find_if(products, isWanted);
  return found == products.end() ? nullptr : *found;
}

}  // namespace qs::crm
