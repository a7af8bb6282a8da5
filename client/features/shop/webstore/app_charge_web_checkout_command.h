#pragma once

#include "client/features/crm/crm_store_product.h"

namespace qs::shop {

// Opens the web store's page for a product in the browser. Each user gets its own instance.
class IAppChargeWebCheckoutCommand {
 public:
  virtual ~IAppChargeWebCheckoutCommand() = default;
  virtual void Execute(const crm::CrmStoreProduct& product) = 0;
};

}  // namespace qs::shop
