#pragma once

#include <optional>

#include "api/crm/forward.h"
#include "base/cancellation.h"
#include "base/task.h"
#include "client/features/crm/variable/variable_crm_store_product.h"

namespace qs::crm {

// What a variable CRM sells.
class IVariableCrmProducts {
 public:
  virtual ~IVariableCrmProducts() = default;

  // Reports the CRM and returns nullopt if its target sells nothing.
  virtual std::optional<VariableCrmStoreProducts> TryGetCrmStoreProducts(const api::crm::ICrm& crm) = 0;

  // Whether to show the prices of the player's country.
  virtual bool IsLocalPricingEnabled() const = 0;
  // Returns the products with these prices. Fails if the platform's store does not answer.
  virtual Task<VariableCrmStoreProducts> LoadLocalPrices(VariableCrmStoreProducts products,
                                                         CancellationToken token) = 0;
};

}  // namespace qs::crm
