#pragma once

#include <memory>

#include "client/features/crm/variable/variable_crm_store_product.h"

namespace qs::crm {

class ICrmPayload;

// What the popup of a variable CRM shows.
struct VariableCrmPayload {
  std::shared_ptr<ICrmPayload> Crm;
  VariableCrmStoreProducts CrmStoreProducts;
};

}  // namespace qs::crm
