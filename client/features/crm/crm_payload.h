#pragma once

#include <memory>

#include "api/crm/forward.h"

namespace qs::crm {

// A CRM that a popup shows.
class ICrmPayload {
 public:
  virtual ~ICrmPayload() = default;
  // Reports the click to the backend. Also remembers the end location of the CRM's target, unless `ignoreEndLocation`.
  virtual void ClickCrm(std::shared_ptr<api::crm::ICrmTarget> data, bool ignoreEndLocation) = 0;
};

}  // namespace qs::crm
