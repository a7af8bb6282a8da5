#pragma once

#include <exception>

#include "base/callback.h"

namespace qs::errors {

// Asks the player to wait when the backend has too much to do.
class IServerBusyService {
 public:
  virtual ~IServerBusyService() = default;
  // One popup for all requests that fail while it is open. Each is told to try again after the player has closed it.
  virtual void ReportServerIsDown(std::exception_ptr failure, Action retry) = 0;
};

}  // namespace qs::errors
