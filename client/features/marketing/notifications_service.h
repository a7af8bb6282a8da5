#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "base/event.h"
#include "base/ordered_map.h"
#include "base/time.h"

namespace qs::marketing {

// A notification that the player has clicked.
struct NotificationData {
  std::string Title;
  std::string Text;
  int Id = -1;
  OrderedMap<std::string, std::string> PushData;
  std::string Profile;
};

enum class ImportanceLevel { None, Min, Low, Default, High };

// A kind of notifications that the player can switch off.
struct NotificationChannel {
  std::string Id;
  std::string Name;
  std::string Description;
  std::int32_t Colour = -1;  // ARGB
  ImportanceLevel Importance = ImportanceLevel::Default;
  bool Badges = true;
};

// A reminder that the device shows by itself.
struct LocalNotification {
  std::string Title;
  std::string Text;
  OrderedMap<std::string, std::string> Data;  // passed back when the player clicks
  std::string Profile;
  int SecondsDelay = 0;
  // If these keys have translations, they are used instead of Title and Text.
  std::string LocalisedTitleKey;
  std::string LocalisedTextKey;
};

// System notifications: local reminders and messages that the backend pushes. Every start of the application begins
// without reminders.
class INotificationsService {
 public:
  virtual ~INotificationsService() = default;

  Event<const std::string&, const std::string&> Registered;  // the push provider, and the id that it gave
  Event<const std::shared_ptr<const NotificationData>&> NotificationClicked;
  std::function<std::string(const std::string& key)> NotificationTranslator;

  virtual bool Enabled() const = 0;
  virtual void SetEnabled(bool isEnabled) = 0;
  virtual std::string RegistrationId() const = 0;  // empty before the registration
  virtual std::string RawDeviceToken() const = 0;
  virtual int Badge() const = 0;
  virtual void SetBadge(int badge) = 0;
  virtual bool UseBigAsk() const = 0;
  virtual void SetUseBigAsk(bool isUsed) = 0;
  virtual bool ActivateNotificationBadgeCounter() const = 0;
  virtual void SetActivateNotificationBadgeCounter(bool isActive) = 0;

  // After this call, clicks and tokens are sent to the backend.
  virtual void Initialise() = 0;
  // A reminder that is due between these times of day is delayed until `end`.
  virtual void SetBlackoutTime(TimeSpan start, TimeSpan end) = 0;
  virtual void CreateNotificationChannel(const NotificationChannel& channel) = 0;
  virtual void SetRemoteNotificationChannel(const std::string& id) = 0;

  // Returns the reminder's id (-1 while notifications are off), or nullopt if it has no title or no text.
  virtual std::optional<int> TryScheduleNotification(const LocalNotification& notification) = 0;
  virtual void CancelNotification(int id) = 0;
  virtual void CancelAllNotifications() = 0;
  virtual void HideAllNotifications() = 0;
};

}  // namespace qs::marketing
