/*
 * Wraps the journeys API. Advancing posts the move, publishes the returned player, and then
 * fetches the journey again for its new state.
 */
#include "client/features/tutorials/impl/journeys_service.h"

#include "api/journeys/client.h"
#include "api/journeys/records.h"
#include "api/shared/records.h"
#include "client/core/network/data_router.h"

namespace qs::tutorials {

Task<JourneysService::JourneyList> JourneysService::GetJourneys(std::vector<std::string> journeyNames) {
  co_return (co_await _api.JourneysGet(std::move(journeyNames)))->Journeys;
}

Task<JourneysService::JourneyList> JourneysService::Advance(std::string journeyName, std::string stepName, bool isEnd) {
  const auto response = co_await _api.JourneysAdvancePost(journeyName, stepName, isEnd);
  _dataRouter.Publish<api::shared::IPlayer>(response->User);
  try {
    co_return co_await GetJourneys({journeyName});
  } catch (const OperationCancelledException&) {
    // Cancellation must not become an empty list, which JourneysModel would take for a completed
    // move.
    throw;
  } catch (...) {
    co_return {};  // the journey has moved all the same
  }
}

}  // namespace qs::tutorials
