/*
 * Declares the service through which the client uses notifications. Simple queries and commands go
 * straight to INotifications, while the rest adds the service's own state: whether the backend may
 * be told yet, whether a token has come, and which click is still to be reported. The private
 * handlers react to platform, lifecycle and backend events and share the Send methods.
 */
#pragma once

#include <memory>
#include <string>

#include "api/init/forward.h"
#include "api/shared/forward.h"
#include "base/container.h"
#include "client/core/account/game_account_watch.h"
#include "client/core/wiring/model.h"
#include "client/features/marketing/notifications/impl/notifications.h"

namespace qs::crm {
class IMobilePayloadService;
}
namespace qs::device {
class IEngineApplication;
}
namespace qs::kit {
class ITime;
}
namespace qs::network {
class IDataRouterService;
}
namespace qs::utils {
class IEngineLifecycle;
}

namespace qs::marketing {

// Tells the backend the push token, the player's permission and each click, and schedules the reminders.
class QsNotificationsService final : public Model, public INotificationsService {
 public:
  using Interfaces = TypeList<INotificationsService>;

  // Subscribes to the platform's events, so tokens and clicks are noticed even before Initialize
  // runs.
  QsNotificationsService();
  void Initialize() override;  // as a model; Initialise follows when the backend knows the player

  bool Enabled() const override { return _notifications.Enabled(); }
  // The first successful switch to enabled also registers for push messages.
  void SetEnabled(bool isEnabled) override;
  std::string RegistrationId() const override { return _notifications.RegistrationId(); }
  std::string RawDeviceToken() const override { return _notifications.RawDeviceToken(); }
  int Badge() const override { return _notifications.Badge(); }
  void SetBadge(int badge) override { _notifications.SetBadge(badge); }
  bool UseBigAsk() const override { return _notifications.UseBigAsk(); }
  // A changed value registers again, while the same value does nothing.
  void SetUseBigAsk(bool isUsed) override;
  bool ActivateNotificationBadgeCounter() const override { return _notifications.ActivateNotificationBadgeCounter(); }
  void SetActivateNotificationBadgeCounter(bool isActive) override;

  void Initialise() override;
  // Both are times of day, counted from local midnight. They affect reminders scheduled
  // afterwards, not those already handed to the platform.
  void SetBlackoutTime(TimeSpan start, TimeSpan end) override;
  void CreateNotificationChannel(const NotificationChannel& channel) override;
  void SetRemoteNotificationChannel(const std::string& id) override;
  // Nullopt if the title or text is empty. While notifications are disabled the result is the
  // platform's -1, not nullopt, so callers should check for both.
  std::optional<int> TryScheduleNotification(const LocalNotification& notification) override;
  void CancelNotification(int id) override { _notifications.CancelNotification(id); }
  void CancelAllNotifications() override { _notifications.CancelAllNotifications(); }
  void HideAllNotifications() override { _notifications.HideAllNotifications(); }

 private:
  using MobilePayload = OrderedMap<std::string, std::string>;

  void PrepareAndroid();
  // Subscribed on Android only, where the arrival of install data switches notifications on.
  void OnInstalled(const std::shared_ptr<api::init::IInstallData>& data);
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);
  void OnFocus(bool isFocused);
  void OnRegistered(const std::string& provider, const std::string& registrationId);
  void OnClicked(const std::shared_ptr<const NotificationData>& notification);

  // Reads the token and the enabled state at the moment of sending, so nothing of them is stored
  // here.
  void SendPushToken();
  void SendPermissionStatus();
  void Send(MobilePayload payload);
  std::string Translated(const std::string& key, const std::string& otherwise) const;
  int DelayPastBlackout(int seconds) const;

  // The references are set before the constructor's body runs, which relies on them to subscribe.
  INotifications& _notifications = Inject<INotifications>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  utils::IEngineLifecycle& _lifecycle = Inject<utils::IEngineLifecycle>();
  device::IEngineApplication& _application = Inject<device::IEngineApplication>();
  kit::ITime& _time = Inject<kit::ITime>();
  crm::IMobilePayloadService& _mobilePayloads = Inject<crm::IMobilePayloadService>();

  // While this is false nothing goes to the backend. Initialise sets it, and nothing sets it back.
  bool _isServiceInitialized = false;
  bool _isEnabled = false;  // registered for push messages
  // Set by the first Registered event and kept, so that Initialise and a change of account know
  // there is a token to send.
  bool _isRemoteTokenReady = false;
  account::GameAccountWatch _account;
  MobilePayload _clickedEarly;  // the payload of a click that came before Initialise
  TimeSpan _blackoutStart;
  TimeSpan _blackoutEnd;
};

}  // namespace qs::marketing
