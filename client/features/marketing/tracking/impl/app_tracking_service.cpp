/*
 * Answers whether the player may be tracked, asks him if the system demands it, and reports his
 * advertising id to analytics. A request opens the prompt only while the status is undetermined,
 * and the answer comes back as an event that completes the waiting task. Subscribers hear of each
 * answer, and of a change found when the client returns from a pause.
 */
#include "client/features/marketing/tracking/impl/app_tracking_service.h"

#include <utility>

#include "client/core/analytics/analytics_event_service.h"
#include "client/core/device/engine_lifecycle.h"
#include "client/features/marketing/tracking/impl/advertising_info.h"
#include "client/features/marketing/tracking/impl/app_tracking_prompt.h"

namespace qs::marketing {

using Status = device::AppTrackingStatus;  // whose own name the service gives to its property

AppTrackingService::AppTrackingService() : _statusBeforePause(_prompt.Status()) {
  _prompt.Opening += {this, [this] { AppTrackingRequestPreHook(); }};
  _prompt.Answered += {this, &AppTrackingService::OnAnswered};
  _lifecycle.ApplicationPaused += {this, &AppTrackingService::OnPaused};
}

Status AppTrackingService::AppTrackingStatus() const { return _prompt.Status(); }

Task<Status> AppTrackingService::RequestAppTrackingPermission() {
  Status status = AppTrackingStatus();
  if (_prompt.IsRequired() && status == Status::NotDetermined) {
    _analytics.SendAnalyticsEvent("idfa_popup_shown", {}, {}).Ignore();
    status = co_await Ask();
    _analytics.SendAnalyticsEvent("idfa_permission_set", "idfa_permission_status", AsString(AppTrackingStatus()))
        .Ignore();
  }
  // Happens on each request, also when no prompt was needed.
  SendAdvertisingInfo();
  co_return status;
}

// Callers that come while the prompt is open share its answer.
Task<Status> AppTrackingService::Ask() {
  if (_answer) return _answer->GetTask();
  // The task is taken before the prompt opens, since an answer that came during Open would already
  // have emptied _answer.
  const auto answer = _answer.emplace().GetTask();
  _prompt.Open();
  return answer;
}

void AppTrackingService::OnAnswered(Status status) {
  // Empties _answer before completing it, so a caller that resumes and asks again does not join
  // the finished request.
  if (const auto answer = std::exchange(_answer, {})) answer->TrySetResult(status);
  AppTrackingStatusUpdated(status);
}

// The player may have changed the permission in the system's settings.
void AppTrackingService::OnPaused(bool isPaused) {
  const Status status = AppTrackingStatus();
  if (isPaused) {
    _statusBeforePause = status;
  } else if (status != _statusBeforePause) {
    // Going from Denied to Authorized during the pause raises the event. An unchanged status
    // raises none.
    AppTrackingStatusUpdated(status);
  }
}

void AppTrackingService::SendAdvertisingInfo() {
  const auto info = ReadAdvertisingInfo();
  if (!info) return;
  OrderedMap<std::string, std::string> payload{
      {"advertising_id", info->Id}, {"advertising_tracking_enabled", info->IsTrackingEnabled ? "True" : "False"}};
  // Unknown is what a system without a prompt reports, so the field is left out there.
  if (const Status status = AppTrackingStatus(); status != Status::Unknown) {
    payload["advertising_authorization_status"] = AsString(status);
  }
  _analytics.SendMobilePayload(std::move(payload)).Ignore();
}

}  // namespace qs::marketing
