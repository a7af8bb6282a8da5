#include "client/features/crm/delivery/impl/mobile_payload_service.h"

#include <utility>

#include "api/crm/client.h"
#include "api/shared/records.h"
#include "client/core/account/user_service.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/timing/time.h"
#include "client/features/crm/crm_service.h"

namespace qs::crm {

Task<> MobilePayloadService::SendMobilePayload(OrderedMap<std::string, std::string> payload, CancellationToken token) {
  const int utcOffset = _time.Time().GetUtcOffset().Hours();  // the backend expects whole hours
  const std::string account = _user.GameAccountId();
  const auto answer =
      co_await _api.SendDeeplinkMobilePayload(std::move(payload), std::to_string(utcOffset), std::move(token));
  // The client may have restarted meanwhile.
  if (!account.empty() && account != _user.GameAccountId()) co_return;
  if (answer->User) _dataRouter.Publish<api::shared::IPlayer>(answer->User);
  if (answer->Crm) _crms.Add(answer->Crm, /*topPriority=*/true, /*areActionsLogged=*/true);
}

}  // namespace qs::crm
