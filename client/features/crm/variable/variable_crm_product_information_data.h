#pragma once

#include <memory>

#include "base/callback.h"
#include "client/features/crm/variable/variable_crm_store_product.h"

namespace qs::inbox {
class ICrmInboxPayload;
}

namespace qs::crm {

class ICrmPayload;

// What the popup that compares the products of a variable CRM shows.
struct VariableCrmProductInformationData {
  VariableCrmStoreProducts Products;
  std::shared_ptr<inbox::ICrmInboxPayload> InboxPayload;  // buys the product; null outside of the inbox

  // Not needed in the inbox.
  std::shared_ptr<ICrmPayload> CrmPayload;
  Action CloseCrm;  // closes the CRM's own popup
};

}  // namespace qs::crm
