#pragma once

#include <memory>
#include <vector>

#include "api/crm/forward.h"

namespace qs::crm {
struct CrmStoreProduct;
}

namespace qs::inbox {

using CrmTargets = std::vector<std::shared_ptr<api::crm::ICrmTarget>>;

// Leaves out all targets that sell something, except the one that sells the chosen product, or else the first one.
CrmTargets WithOneProduct(CrmTargets targets, const crm::CrmStoreProduct* chosen);

}  // namespace qs::inbox
