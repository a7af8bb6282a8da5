#include "client/features/crm/delivery/impl/mobile_payload_service.h"

#include <utility>

#include "api/crm/client.h"
#include "api/shared/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/network/account_in_use.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/timing/time.h"
#include "client/features/crm/crm_service.h"
#include "engine/waits.h"

namespace qs::crm {

Task<> MobilePayloadService::SendMobilePayload(OrderedMap<std::string, std::string> payload, CancellationToken token) {
  const int restarts = _account.Doubts();
  const std::string accountId = _account.Id();
  const int utcOffset = _time.Time().GetUtcOffset().Hours();  // the backend expects whole hours
  const auto answer =
      co_await _api.SendDeeplinkMobilePayload(std::move(payload), std::to_string(utcOffset), std::move(token));
  // A link restarts the client, and a notification often does, because the player was away for long.
  if (_account.Doubts() != restarts) {
    co_await WaitUntil([this] { return _account.IsKnown(); });
    if (_account.Id() != accountId) co_return;
  }
  _dataRouter.Publish<api::shared::IPlayer>(answer->User);
  if (answer->Crm) _crms.Add(answer->Crm, /*topPriority=*/true, /*areActionsLogged=*/true);
}

}  // namespace qs::crm
