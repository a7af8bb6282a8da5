#pragma once

#include <string>

#include "base/task.h"

namespace qs::marketing {

// The analytics that the platform offers.
class IFirebase {
 public:
  virtual ~IFirebase() = default;
  // The id that identifies this installation. Fails while there is no id.
  virtual Task<std::string> GetAppInstanceId() = 0;
};

}  // namespace qs::marketing
