#pragma once

#include <memory>

#include "api/crm/forward.h"

namespace qs::crm {

// Tells whether the feature to which a CRM's target leads is available now.
class ICrmTargetValidCheckerProvider {
 public:
  virtual ~ICrmTargetValidCheckerProvider() = default;
  // Also true for targets that are always available.
  virtual bool IsValid(const std::shared_ptr<api::crm::ICrmTarget>& target) const = 0;
  // Whether a banner in the lobby may lead to the target. Stricter, because the feature opens without a wait.
  virtual bool IsValidForBanner(const std::shared_ptr<api::crm::ICrmTarget>& target) const = 0;
};

}  // namespace qs::crm
