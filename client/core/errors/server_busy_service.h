#pragma once

#include <exception>

#include "base/callback.h"

namespace qs::errors {

// Asks the player to wait while the backend is overloaded.
class IServerBusyService {
 public:
  virtual ~IServerBusyService() = default;
  // Shows one popup for all requests that fail while it is open. Each retry callback runs after the player closes it.
  virtual void ReportServerIsDown(std::exception_ptr failure, Action retry) = 0;
};

}  // namespace qs::errors
