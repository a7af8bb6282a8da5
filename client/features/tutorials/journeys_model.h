#pragma once

#include <memory>

#include "base/promise.h"

namespace qs::tutorials {

// The player's progress on each journey. Tutorials follow this progress.
class IJourneysModel {
 public:
  virtual ~IJourneysModel() = default;
  virtual std::shared_ptr<IPromise<>> UpdateAllJourneys() = 0;
};

}  // namespace qs::tutorials
