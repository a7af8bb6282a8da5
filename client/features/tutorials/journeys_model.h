#pragma once

#include <memory>

#include "base/promise.h"

namespace qs::tutorials {

// How far the player is on each of his journeys, which tutorials follow.
class IJourneysModel {
 public:
  virtual ~IJourneysModel() = default;
  virtual std::shared_ptr<IPromise<>> UpdateAllJourneys() = 0;
};

}  // namespace qs::tutorials
