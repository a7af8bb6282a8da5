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
  // Clicks are queued until StartHandlingNotifications is called.
  Event<const std::shared_ptr<const NotificationData>&> NotificationClicked;

  virtual bool Enabled() const = 0;
  virtual void SetEnabled(bool isEnabled) = 0;
  virtual bool UseBigAsk() const = 0;
  virtual void SetUseBigAsk(bool isUsed) = 0;
  // Registers for push messages. Returns false if it has not tried.
  virtual bool Initialize() = 0;
  virtual std::string RegistrationId() const = 0;
  virtual int Badge() const = 0;
  virtual void SetBadge(int badge) = 0;
  virtual bool ActivateNotificationBadgeCounter() const = 0;
  virtual void SetActivateNotificationBadgeCounter(bool isActive) = 0;
  virtual void StartHandlingNotifications() = 0;
  // Returns the status of one channel or of the whole application, in the backend's encoding.
  virtual int GetPermissionStatus(const std::string& channelId = {}) const = 0;
  virtual void CreateNotificationChannel(const NotificationChannel& channel) = 0;
  virtual void SetRemoteNotificationChannel(const std::string& id) = 0;
  // Returns the notification's id, or -1 while notifications are disabled.
  virtual int ScheduleNotification(const std::string& channelId, const NotificationData& notification,
                                   int secondsDelay) = 0;
  virtual void CancelNotification(int id) = 0;
  virtual void CancelAllNotifications() = 0;
  virtual void HideAllNotifications() = 0;
  virtual std::string RawDeviceToken() const = 0;
  virtual void RequestAndroidNotificationPermission() = 0;
};

}  // namespace qs::marketing
