#pragma once

#include <exception>

#include "base/event.h"

namespace qs::crm {

// The offers and messages that the backend wants the player to see.
class ICrmService {
 public:
  virtual ~ICrmService() = default;

  Event<std::exception_ptr> InvocationError;  // carries the exception that a listener threw

  // Drops the CRMs that are waiting to be shown.
  virtual void ClearQueue() = 0;
};

}  // namespace qs::crm
