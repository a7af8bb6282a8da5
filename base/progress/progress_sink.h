#pragma once

#include "base/callback.h"

namespace qs {

// Receives the progress of a long operation, from 0 to 1. Empty if the caller does not need progress.
using ProgressSink = Callback<float>;

}  // namespace qs
