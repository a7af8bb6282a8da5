#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/journeys/forward.h"
#include "base/promise.h"

namespace qs::tutorials {

class IJourneysService {
 public:
  using JourneyList = std::vector<std::shared_ptr<api::journeys::IJourney>>;

  virtual ~IJourneysService() = default;
  // Ends the journey at that step, and returns the journeys as they are then.
  virtual std::shared_ptr<IPromise<JourneyList>> FinishJourney(const std::string& journeyName,
                                                               const std::string& stepName) = 0;
};

}  // namespace qs::tutorials
