/*
 * Supplies inert notifications, web view and support chat, so that code which asks the container
 * for these interfaces gets an object that does nothing. BindMarketingStandIns connects each class
 * to its interface, and kMarketing hands that function over together with the names of the unbuilt
 * bindings. None of the classes holds state: setters drop their argument, and getters answer with
 * constants.
 */
#include "base/container.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/features/marketing/intercom_service.h"
#include "client/features/marketing/notifications.h"
#include "client/features/marketing/web_view_service.h"

namespace qs::app {
namespace {

// Setters have no effect, so Enabled() is still false after SetEnabled(true), and Badge() is still
// 0 after SetBadge(5).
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
  // Nothing is scheduled, so each call returns the same -1, and CancelNotification has nothing to
  // look up.
  int ScheduleNotification(const std::string&, const marketing::NotificationData&, int) override { return -1; }
  void CancelNotification(int) override {}
  void CancelAllNotifications() override {}
  void HideAllNotifications() override {}
  std::string RawDeviceToken() const override { return {}; }
  void RequestAndroidNotificationPermission() override {}
};

class NoWebView final : public Object, public marketing::IWebViewService {
 public:
  // The promise fails instead of staying pending, so a caller that waits for the page reaches its
  // error path.
  std::shared_ptr<IPromise<>> Load(marketing::WebViewConfiguration) override {
    return FailedPromise("This client has no web view yet");
  }
  void Show() override {}
  void Close() override {}
};

class NoSupportChat final : public Object, public marketing::IIntercomService {
 public:
  bool IsEnabled() const override { return false; }
  void Initialize(const std::string&, const std::string&, const std::string&) override {}
  int GetUnreadConversationCount() const override { return 0; }
  void PresentMessenger() override {}
  void Logout() override {}
};

void BindMarketingStandIns(Container& container) {
  container.Bind<NoSupportChat>().As<marketing::IIntercomService>();
  container.Bind<SwitchedOffNotifications>().As<marketing::INotifications>();
  container.Bind<NoWebView>().As<marketing::IWebViewService>();
}

const Unbuilt kMarketing({
    .Bindings = {"WebViewService", "IntercomService", "IterableNotificationProvider"},
    .StandIns = BindMarketingStandIns,
});

}  // namespace
}  // namespace qs::app
