#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/journeys/forward.h"
#include "base/container.h"
#include "base/task.h"

namespace qs::api::journeys {
class IJourneysApi;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::tutorials {

// Asks the backend for journeys and moves them.
class JourneysService final : public Object {
 public:
  using JourneyList = std::vector<std::shared_ptr<api::journeys::IJourney>>;

  // Returns all journeys if no names are given.
  Task<JourneyList> GetJourneys(std::vector<std::string> journeyNames);
  // Moves the journey to that step, or ends it there. Returns the journey as it is then. The list is empty if the
  // journey has moved, but could not be fetched afterwards.
  Task<JourneyList> Advance(std::string journeyName, std::string stepName, bool isEnd);

 private:
  api::journeys::IJourneysApi& _api = Inject<api::journeys::IJourneysApi>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
};

}  // namespace qs::tutorials
