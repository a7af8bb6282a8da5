#pragma once

#include "base/task.h"

namespace qs::notices {

// Shows one notice a start: its answer restarts the client, and the next start asks for the rest.
class IProcessPlayerNoticesCommand {
 public:
  virtual ~IProcessPlayerNoticesCommand() = default;
  // Succeeds only where there is nothing to show. After a notice it is cancelled, which ends the old loading quietly.
  virtual Task<> Execute() = 0;
};

}  // namespace qs::notices
