#pragma once

#include <memory>
#include <string>

#include "api/journeys/forward.h"
#include "base/promise.h"

namespace qs::tutorials {

// The player's progress on each journey. Tutorials follow this progress.
class IJourneysModel {
 public:
  virtual ~IJourneysModel() = default;
  virtual std::shared_ptr<IPromise<>> UpdateAllJourneys() = 0;
  // Returns null if the player has no journey of this name.
  virtual std::shared_ptr<api::journeys::IJourney> GetJourney(const std::string& journeyName) const = 0;
  // Ends the current step.
  virtual std::shared_ptr<IPromise<>> AdvanceStep(const std::string& journeyName) = 0;
  virtual std::shared_ptr<IPromise<>> AdvanceFinalStepAndEndJourney(const std::string& journeyName) = 0;
};

}  // namespace qs::tutorials
