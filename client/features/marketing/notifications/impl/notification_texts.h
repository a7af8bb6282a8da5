#pragma once

#include <memory>
#include <string>

#include "client/features/marketing/notifications_service.h"

namespace qs::marketing {

// The service that delivers push messages to this phone.
enum class PushProvider { iOS, FCM, ADM };

struct PushRegistration {
  PushProvider Provider = PushProvider::FCM;
  std::string Id;
};

// These read what the phone's Java classes tell. They throw JsonException if the text is invalid.

// An incomplete registration has no id.
PushRegistration ReadRegistration(const std::string& json);
// Reads a clicked notification. The member "type" of its push data is what the click should do. Null if the text holds
// no object.
std::shared_ptr<const NotificationData> ReadNotification(const std::string& json);

}  // namespace qs::marketing
