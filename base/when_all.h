#pragma once

#include <vector>

#include "base/task.h"

namespace qs {

// Waits for all tasks, or until the first failure. The other tasks then keep running, and their failures are ignored.
Task<> WhenAll(std::vector<Task<>> tasks);

}  // namespace qs
