#include "api/ads/records.h"
#include "base/completion_source.h"
#include "base/container.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/features/marketing/app_tracking_service.h"
#include "client/features/marketing/facebook_mediator_service.h"
#include "client/features/marketing/firebase.h"
#include "client/features/marketing/intercom_service.h"
#include "client/features/marketing/notifications.h"
#include "client/features/marketing/web_view_service.h"

namespace qs::app {
namespace {

class SwitchedOffNotifications final : public Object, public marketing::INotifications {
 public:
  bool Enabled() const override { return false; }
  void SetEnabled(bool) override {}
  bool UseBigAsk() const override { return false; }
  void SetUseBigAsk(bool) override {}
  bool Initialize() override { return false; }
  std::string RegistrationId() const override { return {}; }
  int Badge() const override { return 0; }
  void SetBadge(int) override {}
  bool ActivateNotificationBadgeCounter() const override { return false; }
  void SetActivateNotificationBadgeCounter(bool) override {}
  void StartHandlingNotifications() override {}
  int GetPermissionStatus(const std::string&) const override { return kNoPermissionStatus; }
  void CreateNotificationChannel(const marketing::NotificationChannel&) override {}
  void SetRemoteNotificationChannel(const std::string&) override {}
  int ScheduleNotification(const std::string&, const marketing::NotificationData&, int) override { return -1; }
  void CancelNotification(int) override {}
  void CancelAllNotifications() override {}
  void HideAllNotifications() override {}
  std::string RawDeviceToken() const override { return {}; }
  void RequestAndroidNotificationPermission() override {}
};

class NoFirebase final : public Object, public marketing::IFirebase {
 public:
  Task<std::string> GetAppInstanceId() override { return _id.GetTask(); }

 private:
  const CompletionSource<std::string> _id;  // never completed, so that the caller does not ask again and again
};

class NoWebView final : public Object, public marketing::IWebViewService {
 public:
  std::shared_ptr<IPromise<>> Load(marketing::WebViewConfiguration) override {
    return FailedPromise("This client has no web view yet");
  }
  void Show() override {}
  void Close() override {}
};

class NoFacebookAds final : public Object, public marketing::IFacebookMediatorService {
 public:
  void Initialise() override {}
};

class NoSupportChat final : public Object, public marketing::IIntercomService {
 public:
  bool IsEnabled() const override { return false; }
  void Initialize(const std::string&, const std::string&, const std::string&) override {}
  int GetUnreadConversationCount() const override { return 0; }
  void PresentMessenger() override {}
  void Logout() override {}
};

class NoAppTracking final : public Object, public marketing::IAppTrackingService {
 public:
  void Initialise() override {}
  device::AppTrackingStatus AppTrackingStatus() const override { return device::AppTrackingStatus::Unknown; }
  Task<device::AppTrackingStatus> RequestAppTrackingPermission() override {
    return Task<device::AppTrackingStatus>::FromResult(device::AppTrackingStatus::Unknown);
  }
};

void BindMarketingStandIns(Container& container) {
  container.Bind<NoAppTracking>().As<marketing::IAppTrackingService>();
  container.Bind<NoSupportChat>().As<marketing::IIntercomService>();
  container.Bind<SwitchedOffNotifications>().As<marketing::INotifications>();
  container.Bind<NoFirebase>().As<marketing::IFirebase>();
  container.Bind<NoWebView>().As<marketing::IWebViewService>();
  container.Bind<NoFacebookAds>().As<marketing::IFacebookMediatorService>();
}

const Unbuilt kMarketing({
    .Bindings = {"AppsFlyerTrackerFactory", "AppTrackingServiceInstaller", "WebViewService", "IntercomService",
                 "IterableNotificationProvider", "QuellstarAppsFlyerService", "Firebase",
                 "FacebookAdMediatorInstaller"},
    .StandIns = BindMarketingStandIns,
});

}  // namespace
}  // namespace qs::app
