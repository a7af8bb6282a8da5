/*
 * Sends the advertising id and the tracking choice to analytics, and asks the player for
 * permission where the system requires a prompt. A request that opens the prompt sends the info
 * after the answer.
 */
#pragma once

#include <optional>

#include "base/completion_source.h"
#include "base/container.h"
#include "client/features/marketing/app_tracking_service.h"

namespace qs::analytics {
class IAnalyticsEventService;
}
namespace qs::device {
class IEngineLifecycle;
}

namespace qs::marketing {

class IAppTrackingPrompt;

// Also tells the backend by which id advertisers know the player.
class AppTrackingService final : public Object, public IAppTrackingService {
 public:
  AppTrackingService();

  // Calling it again sends the info again. Nothing is sent where no id is found.
  void Initialise() override { SendAdvertisingInfo(); }
  device::AppTrackingStatus AppTrackingStatus() const override;
  Task<device::AppTrackingStatus> RequestAppTrackingPermission() override;

 private:
  Task<device::AppTrackingStatus> Ask();
  void OnAnswered(device::AppTrackingStatus status);
  void OnPaused(bool isPaused);
  void SendAdvertisingInfo();

  IAppTrackingPrompt& _prompt = Inject<IAppTrackingPrompt>();
  analytics::IAnalyticsEventService& _analytics = Inject<analytics::IAnalyticsEventService>();
  device::IEngineLifecycle& _lifecycle = Inject<device::IEngineLifecycle>();

  // A request that arrives while this is set waits for the same answer, so the prompt opens once.
  std::optional<CompletionSource<device::AppTrackingStatus>> _answer;  // while the prompt is open
  device::AppTrackingStatus _statusBeforePause;
};

}  // namespace qs::marketing
