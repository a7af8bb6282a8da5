#pragma once

#include "base/callback.h"

namespace qs {

// Where a long operation reports how far it is, from 0 to 1. Empty when nobody wants to know.
using ProgressSink = Callback<float>;

}  // namespace qs
