#pragma once

#include <exception>

#include "base/event.h"

namespace qs::crm {

// The offers and messages that the backend wants the player to see.
class ICrmService {
 public:
  virtual ~ICrmService() = default;

  Event<std::exception_ptr> InvocationError;  // what a listener threw

  // Forgets those that wait to be shown.
  virtual void ClearQueue() = 0;
};

}  // namespace qs::crm
