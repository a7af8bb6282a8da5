#pragma once

#include <vector>

#include "base/task.h"

namespace qs {

// Ends when all of them have ended, or with the first failure; the others then run on, and nobody hears of theirs.
Task<> WhenAll(std::vector<Task<>> tasks);

}  // namespace qs
