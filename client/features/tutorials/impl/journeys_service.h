#pragma once

#include "base/container.h"
#include "base/task.h"
#include "client/features/tutorials/journeys_service.h"

namespace qs::api::journeys {
class IJourneysApi;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::tutorials {

class JourneysService final : public Object, public IJourneysService {
 public:
  std::shared_ptr<IPromise<JourneyList>> GetJourneys(std::vector<std::string> journeyNames) override;
  std::shared_ptr<IPromise<JourneyList>> GetAllJourneys() override { return GetJourneys({}); }
  std::shared_ptr<IPromise<JourneyList>> AdvanceStep(const std::string& journeyName,
                                                     const std::string& stepName) override;
  std::shared_ptr<IPromise<JourneyList>> FinishJourney(const std::string& journeyName,
                                                       const std::string& stepName) override;

 private:
  Task<JourneyList> Fetch(std::vector<std::string> journeyNames);
  Task<JourneyList> Advance(std::string journeyName, std::string stepName, bool isEnd);

  api::journeys::IJourneysApi& _api = Inject<api::journeys::IJourneysApi>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
};

}  // namespace qs::tutorials
