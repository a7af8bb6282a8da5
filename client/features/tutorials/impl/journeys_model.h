/*
 * Declares the model that answers lookups at once from its own list, while updates and advances
 * return promises and change the list after the service has answered.
 */
#pragma once

#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/tutorials/impl/journeys_service.h"
#include "client/features/tutorials/journeys_model.h"

namespace qs::account {
class IUserService;
}

namespace qs::tutorials {

// A soft restart keeps the journeys until the loading has fetched them again, unless another game account is loaded.
class JourneysModel final : public Model, public IJourneysModel {
 public:
  void Initialize() override;

  // Returns null for a journey that is not in the list. Merge swaps in new records, so a pointer
  // kept from here can fall behind.
  std::shared_ptr<api::journeys::IJourney> GetJourney(const std::string& journeyName) const override;
  std::shared_ptr<IPromise<>> UpdateJourneys(std::vector<std::string> journeyNames) override;
  std::shared_ptr<IPromise<>> UpdateAllJourneys() override;
  std::shared_ptr<IPromise<>> AdvanceStep(const std::string& journeyName) override;
  std::shared_ptr<IPromise<>> SkipTutorial(const std::string& journeyName, int subStepIndex) override;
  std::shared_ptr<IPromise<>> AdvanceFinalStepAndEndJourney(const std::string& journeyName) override;
  int GetCurrentStepIndex(const api::journeys::IJourney& journey) const override;
  bool IsStepCompleted(const std::string& journeyName, const std::string& stepName) const override;

 private:
  void DropJourneys() { _journeys.clear(); }
  void Merge(const JourneysService::JourneyList& fetched);
  Task<> Update(std::vector<std::string> journeyNames);
  // Takes the name by value, as Update does, because a reference could dangle once the coroutine
  // is suspended and its caller has gone on.
  Task<> Advance(std::string journeyName, bool isEnd);

  JourneysService& _service = Inject<JourneysService>();
  account::IUserService& _user = Inject<account::IUserService>();
  // Holds no null and at most one record for each name, since Merge looks a name up before it
  // appends.
  JourneysService::JourneyList _journeys;
};

}  // namespace qs::tutorials
