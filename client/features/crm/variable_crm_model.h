#pragma once

#include <memory>

#include "base/callback.h"

namespace qs::crm {

class ICrmPayload;

// CRMs that the client draws from a template.
class IVariableCrmModel {
 public:
  virtual ~IVariableCrmModel() = default;
  // `onShow` is called when the popup is shown or the CRM is given up.
  virtual void ShowCrm(std::shared_ptr<ICrmPayload> payload, Action onShow = nullptr) = 0;
};

}  // namespace qs::crm
