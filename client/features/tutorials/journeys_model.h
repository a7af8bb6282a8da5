#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/journeys/forward.h"
#include "base/event.h"
#include "base/promise.h"

namespace qs::tutorials {

// The player's progress on each journey. Tutorials follow this progress.
class IJourneysModel {
 public:
  virtual ~IJourneysModel() = default;

  Event<const std::string&> OnJourneyAdvanced;    // with the journey's name, once the backend has moved it
  Event<const std::string&> OnJourneyFoundEnded;  // by a fetch, since the response to its last step was lost
  Event<int> OnJourneySkipped;                    // with the sub-step at which the player skipped, before it is sent

  // Returns null if the player has no journey of this name.
  virtual std::shared_ptr<api::journeys::IJourney> GetJourney(const std::string& journeyName) const = 0;
  virtual std::shared_ptr<IPromise<>> UpdateJourneys(std::vector<std::string> journeyNames) = 0;
  virtual std::shared_ptr<IPromise<>> UpdateAllJourneys() = 0;

  // Ends the current step, and with the last one the journey.
  virtual std::shared_ptr<IPromise<>> AdvanceStep(const std::string& journeyName) = 0;
  virtual std::shared_ptr<IPromise<>> SkipTutorial(const std::string& journeyName, int subStepIndex) = 0;
  virtual std::shared_ptr<IPromise<>> AdvanceFinalStepAndEndJourney(const std::string& journeyName) = 0;

  // 0 if the journey is on none of its steps.
  virtual int GetCurrentStepIndex(const api::journeys::IJourney& journey) const = 0;
  // Also true if the journey or the step is unknown.
  virtual bool IsStepCompleted(const std::string& journeyName, const std::string& stepName) const = 0;
};

}  // namespace qs::tutorials
