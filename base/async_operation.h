#pragma once

#include <functional>

#include "base/cancellation.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"

namespace qs {

// Starts a long operation, which reports its progress and can be cancelled.
template <class T = void>
using AsyncOperationFactory = std::function<Task<T>(ProgressSink, CancellationToken)>;

}  // namespace qs
