/*
 * Replaces the device's notifications in tests with plain containers. Scheduling adds to a map and
 * hands out an id, cancelling takes the entry out again, and a test reads the public fields to see
 * the outcome. The settings are fixed, and their setters do nothing.
 */
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "base/object.h"
#include "client/features/marketing/notifications_service.h"

namespace qs::marketing {

// Keeps the reminders that a device would show. Like the real service, it refuses one without a title.
class RecordingNotificationsService final : public Object, public INotificationsService {
 public:
  std::map<int, LocalNotification> Scheduled;  // by id, which starts at 1
  std::vector<int> Cancelled;
  std::string Token;  // for push messages

  std::optional<int> TryScheduleNotification(const LocalNotification& notification) override {
    if (notification.Title.empty()) return std::nullopt;
    Scheduled[++_lastId] = notification;
    return _lastId;
  }
  void CancelNotification(int id) override {
    // Recorded even if no reminder has this id, so a test also sees needless cancellations.
    Cancelled.push_back(id);
    Scheduled.erase(id);
  }
  // Leaves Cancelled as it is, so that list names only reminders cancelled one by one.
  void CancelAllNotifications() override { Scheduled.clear(); }

  bool Enabled() const override { return true; }
  void SetEnabled(bool) override {}
  std::string RegistrationId() const override { return {}; }
  std::string RawDeviceToken() const override { return Token; }
  int Badge() const override { return 0; }
  void SetBadge(int) override {}
  bool UseBigAsk() const override { return false; }
  void SetUseBigAsk(bool) override {}
  bool ActivateNotificationBadgeCounter() const override { return false; }
  void SetActivateNotificationBadgeCounter(bool) override {}
  void Initialise() override {}
  void SetBlackoutTime(TimeSpan, TimeSpan) override {}
  void CreateNotificationChannel(const NotificationChannel&) override {}
  void SetRemoteNotificationChannel(const std::string&) override {}
  void HideAllNotifications() override {}

 private:
  // Never goes back, so an id is not given out twice, even after everything was cancelled.
  int _lastId = 0;
};

}  // namespace qs::marketing
