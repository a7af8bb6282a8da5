/*
 * Declares the Android implementation of INotifications, which keeps little state of its own:
 * flags, the registration id, the next notification id and the clicks that wait for a listener.
 * Calls go out to Java, and answers come back through OnCalled, which fills that state and raises
 * the events.
 */
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/features/marketing/notifications/impl/notifications.h"

namespace qs::marketing {

// Held only through a shared pointer, so the full type is needed just in the source file.
class NotificationSettings;

// Calls the application's Java class for notifications. Once it has registered for push messages, it does so again at
// each start.
class AndroidNotifications final : public Object, public INotifications {
 public:
  AndroidNotifications();

  bool Enabled() const override { return _isEnabled; }
  // Only flips the flag: it neither registers nor cancels anything. Initialize and
  // ScheduleNotification check it.
  void SetEnabled(bool isEnabled) override { _isEnabled = isEnabled; }
  bool UseBigAsk() const override { return _usesBigAsk; }
  void SetUseBigAsk(bool isUsed) override { _usesBigAsk = isUsed; }
  bool Initialize() override;
  std::string RegistrationId() const override { return _registrationId; }
  // Android counts by itself.
  int Badge() const override { return -1; }
  void SetBadge(int) override {}
  bool ActivateNotificationBadgeCounter() const override { return _countsBadges; }
  void SetActivateNotificationBadgeCounter(bool isActive) override { _countsBadges = isActive; }
  void StartHandlingNotifications() override;
  int GetPermissionStatus(const std::string& channelId) const override;
  void CreateNotificationChannel(const NotificationChannel& channel) override;
  void SetRemoteNotificationChannel(const std::string& id) override;
  int ScheduleNotification(const std::string& channelId, const NotificationData& notification,
                           int secondsDelay) override;
  void CancelNotification(int id) override;
  void CancelAllNotifications() override;
  void HideAllNotifications() override;
  std::string RawDeviceToken() const override { return _registrationId; }
  void RequestAndroidNotificationPermission() override;

 private:
  void RegisterForPush();
  // Logs what the Java side throws. Returns false then.
  bool Try(const std::function<void()>& call) const;

  void OnCalled(const std::string& method, const std::string& text);
  void OnRegistered(const std::string& json);
  void OnClicked(const std::string& json);
  void Deliver(const std::shared_ptr<const NotificationData>& notification);

  const std::shared_ptr<const NotificationSettings> _settings;
  bool _isEnabled = false;
  bool _usesBigAsk = false;
  bool _countsBadges = false;
  // Empty until Java reports a registration; RawDeviceToken returns it as well.
  std::string _registrationId;
  int _nextId = 0;
  bool _isReadyForClicks = false;
  // Clicks received while _isReadyForClicks is false, oldest first. StartHandlingNotifications
  // sets the flag, which is never reset, and empties the list.
  std::vector<std::shared_ptr<const NotificationData>> _heldClicks;
};

}  // namespace qs::marketing
