#pragma once

#include <vector>

#include "base/cancellation.h"
#include "base/task.h"

namespace qs {

// Waits for all tasks, or until the first failure. The other tasks then keep running, and their failures are ignored.
Task<> WhenAll(std::vector<Task<>> tasks);

// The same, but the first failure cancels the other tasks. It ends only when no task runs any more, so the caller can
// clean up after them.
Task<> WhenAllOrCancel(std::vector<Task<>> tasks, CancellationSource others);

}  // namespace qs
