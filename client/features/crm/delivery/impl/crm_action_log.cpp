/*
 * Sends the player's actions to the backend and publishes the player record from the answer, while
 * events go to the analytics with nobody waiting for the result.
 */
#include "client/features/crm/delivery/impl/crm_action_log.h"

#include <utility>

#include "api/crm/client.h"
#include "api/runtime/writer.h"
#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/core/analytics/analytics_event_service.h"
#include "client/core/network/data_router.h"

namespace qs::crm {

std::shared_ptr<IPromise<>> CrmActionLog::Log(std::string action, std::string offerId, const CrmClickData& data,
                                              std::string token) {
  // Without click data, the backend gets an empty text instead of a serialized empty map.
  return ToPromise(Send(std::move(action), std::move(offerId), data.empty() ? "" : api::Write(data), std::move(token)));
}

Task<> CrmActionLog::Send(std::string action, std::string offerId, std::string data, std::string token) {
  const auto answer =
      co_await _api.LogCrmAction(std::move(action), std::move(offerId), std::move(data), std::move(token));
  // Reached only if the call succeeded; an exception leaves the coroutine before anything is
  // published.
  _dataRouter.Publish<api::shared::IPlayer>(answer->User);
}

void CrmActionLog::LogEvent(std::string action, std::string offerId) {
  // A lost event is no failure of the CRM.
  ToPromise(_analytics.SendAnalyticsEvent(std::move(action), "offer_id", std::move(offerId)));
}

}  // namespace qs::crm
