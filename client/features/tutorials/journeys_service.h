#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/journeys/forward.h"
#include "base/promise.h"

namespace qs::tutorials {

// Asks the backend for journeys and moves them. Each operation returns the journeys as they are then. The list is empty
// if the backend has moved a journey that could not be fetched afterwards.
class IJourneysService {
 public:
  using JourneyList = std::vector<std::shared_ptr<api::journeys::IJourney>>;

  virtual ~IJourneysService() = default;

  virtual std::shared_ptr<IPromise<JourneyList>> GetJourneys(std::vector<std::string> journeyNames) = 0;
  virtual std::shared_ptr<IPromise<JourneyList>> GetAllJourneys() = 0;
  // Moves the journey to that step.
  virtual std::shared_ptr<IPromise<JourneyList>> AdvanceStep(const std::string& journeyName,
                                                             const std::string& stepName) = 0;
  // Ends the journey at that step.
  virtual std::shared_ptr<IPromise<JourneyList>> FinishJourney(const std::string& journeyName,
                                                               const std::string& stepName) = 0;
};

}  // namespace qs::tutorials
