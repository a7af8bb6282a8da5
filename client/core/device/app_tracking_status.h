#pragma once

#include <string>

namespace qs::device {

// What the player allows of tracking across applications.
enum class AppTrackingStatus { Unknown, Denied, Restricted, Authorized, NotDetermined };

// As the backend calls them: "unknown", "denied", "restricted", "authorized" or "notDetermined".
const std::string& AsString(AppTrackingStatus status);

// It counts as given until somebody forbids it.
constexpr bool IsTrackingPermissionGiven(AppTrackingStatus status) {
  return status != AppTrackingStatus::Denied && status != AppTrackingStatus::Restricted;
}

}  // namespace qs::device
