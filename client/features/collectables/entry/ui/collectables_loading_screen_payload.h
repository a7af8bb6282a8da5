#pragma once

#include "base/callback.h"

namespace qs::collectables {

struct CollectablesLoadingScreenPayload {
  Action CollectablesLoadingComplete;  // may be empty
};

}  // namespace qs::collectables
