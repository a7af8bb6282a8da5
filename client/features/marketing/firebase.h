#pragma once

#include <string>

#include "base/task.h"

namespace qs::marketing {

// The analytics that the platform offers.
class IFirebase {
 public:
  virtual ~IFirebase() = default;
  // By which it knows this installation. Fails while it has none.
  virtual Task<std::string> GetAppInstanceId() = 0;
};

}  // namespace qs::marketing
