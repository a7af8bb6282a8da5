/*
 * Waits for the first init data, then asks the platform for its instance id until it gets one, and
 * sends that to the backend.
 */
#include "client/features/marketing/tracking/impl/app_instance_id_sender.h"

#include "client/core/analytics/analytics_event_service.h"
#include "client/core/network/data_router.h"
#include "client/features/marketing/tracking/firebase.h"
#include "engine/waits.h"

namespace qs::marketing {

using api::init::IInitData;

namespace {

// The pause between attempts, whose number has no limit: after three failures the id comes at
// about 6 seconds.
constexpr TimeSpan kRetryInterval(2 * TimeSpan::kTicksPerSecond);

}  // namespace

void AppInstanceIdSender::Initialize() { _dataRouter.Subscribe<IInitData>({this, &AppInstanceIdSender::OnInitData}); }

void AppInstanceIdSender::OnInitData(const std::shared_ptr<IInitData>&) {
  _dataRouter.Unsubscribe<IInitData>({this, &AppInstanceIdSender::OnInitData});  // the id does not change on a restart
  Spawn(Send());
}

Task<> AppInstanceIdSender::Send() {
  while (true) {
    const Task<std::string> request = _firebase.GetAppInstanceId();
    // Waits for the end of the request, whatever its outcome, so that a failure can be examined
    // and retried.
    co_await request.Ended();
    if (!request.Failure()) {
      _analytics.SendMobilePayload({{"app_instance_id", request.Result()}}).Ignore();
      co_return;
    }
    request.Ignore();
    co_await RealDelay(kRetryInterval);
  }
}

}  // namespace qs::marketing
