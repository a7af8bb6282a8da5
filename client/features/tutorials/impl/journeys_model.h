#pragma once

#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/features/tutorials/journeys_service.h"

namespace qs::account {
class IUserService;
}

namespace qs::tutorials {

// A soft restart keeps the journeys until the loading has fetched them again, unless another game account is loaded.
class JourneysModel final : public Model, public IJourneysModel {
 public:
  void Initialize() override;

  std::shared_ptr<api::journeys::IJourney> GetJourney(const std::string& journeyName) const override;
  std::shared_ptr<IPromise<>> UpdateJourneys(std::vector<std::string> journeyNames) override;
  std::shared_ptr<IPromise<>> UpdateAllJourneys() override;
  std::shared_ptr<IPromise<>> AdvanceStep(const std::string& journeyName) override;
  std::shared_ptr<IPromise<>> SkipTutorial(const std::string& journeyName, int subStepIndex) override;
  std::shared_ptr<IPromise<>> AdvanceFinalStepAndEndJourney(const std::string& journeyName) override;
  int GetCurrentStepIndex(const api::journeys::IJourney& journey) const override;
  bool IsStepCompleted(const std::string& journeyName, const std::string& stepName) const override;

 private:
  using JourneyList = IJourneysService::JourneyList;

  void DropJourneys() { _journeys.clear(); }
  void Merge(const JourneyList& fetched);
  Task<> Update(std::shared_ptr<IPromise<JourneyList>> fetch);
  Task<> Advance(std::string journeyName, bool isEnd);

  IJourneysService& _service = Inject<IJourneysService>();
  account::IUserService& _user = Inject<account::IUserService>();
  JourneyList _journeys;
};

}  // namespace qs::tutorials
