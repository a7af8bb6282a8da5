#pragma once

#include <memory>
#include <string>

#include "client/features/marketing/notifications_service.h"

namespace qs::marketing {

// The platform's notifications. Raises its events on the main thread.
class INotifications {
 public:
  static constexpr int kNoPermissionStatus = -1;

  virtual ~INotifications() = default;

  Event<const std::string&, const std::string&> Registered;
  // Clicks wait until StartHandlingNotifications.
  Event<const std::shared_ptr<INotificationData>&> NotificationClicked;

  virtual bool Enabled() const = 0;
  virtual void SetEnabled(bool isEnabled) = 0;
  virtual bool UseBigAsk() const = 0;
  virtual void SetUseBigAsk(bool isUsed) = 0;
  // Registers for push messages. False when that could not begin.
  virtual bool Initialize() = 0;
  virtual std::string RegistrationId() const = 0;
  virtual int Badge() const = 0;
  virtual void SetBadge(int badge) = 0;
  virtual bool ActivateNotificationBadgeCounter() const = 0;
  virtual void SetActivateNotificationBadgeCounter(bool isActive) = 0;
  virtual void StartHandlingNotifications() = 0;
  // As the backend knows it, of one channel or of the application as a whole.
  virtual int GetPermissionStatus(const std::string& channelId = {}) const = 0;
  virtual void CreateNotificationChannel(const NotificationChannel& channel) = 0;
  virtual void SetRemoteNotificationChannel(const std::string& id) = 0;
  // The notification's id; -1 while disabled.
  virtual int ScheduleNotification(const std::string& channelId, const NotificationData& notification,
                                   int secondsDelay) = 0;
  virtual void CancelNotification(int id) = 0;
  virtual void CancelAllNotifications() = 0;
  virtual void HideAllNotifications() = 0;
  virtual std::string RawDeviceToken() const = 0;
  virtual void RequestAndroidNotificationPermission() = 0;
};

}  // namespace qs::marketing
