#pragma once

#include "base/task.h"

namespace qs::notices {

// Shows one notice per start: answering it restarts the client, and the next start fetches the remaining notices.
class IProcessPlayerNoticesCommand {
 public:
  virtual ~IProcessPlayerNoticesCommand() = default;
  // Succeeds only if there is nothing to show. After a notice the task is cancelled, which stops the old run silently.
  virtual Task<> Execute() = 0;
};

}  // namespace qs::notices
