#pragma once

#include <memory>
#include <string>

#include "api/payments/forward.h"

namespace qs::crm {

// A product that a CRM offers.
struct CrmStoreProduct {
  std::shared_ptr<api::payments::IProduct> Product;  // null if its catalog is empty
  std::shared_ptr<api::payments::ICatalog> Catalog;  // may be null, as may the next one
  std::shared_ptr<api::payments::ICatalog> UpsaleCatalog;
  std::string OfferId;
  bool IsAppChargeCheckoutProduct = false;  // sold in the web store instead of the platform's
};

}  // namespace qs::crm
