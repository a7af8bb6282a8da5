#pragma once

#include <memory>

#include "client/features/crm/crm_item.h"

namespace qs {
class Texture;
}

namespace qs::crm {

// A CRM that a popup shows. The popup reports the player's decision through it.
class ICrmPayload {
 public:
  virtual ~ICrmPayload() = default;

  virtual std::shared_ptr<ICrmItem> CrmItem() const = 0;
  virtual std::shared_ptr<qs::Texture> Texture() const = 0;  // may be null

  // Reports the click to the backend. Also remembers the end location of the CRM's target, unless `ignoreEndLocation`.
  virtual std::shared_ptr<IPromise<>> ClickCrm(CrmClickData data = {}, bool ignoreEndLocation = false) = 0;
  virtual void CloseCrm() = 0;
};

}  // namespace qs::crm
