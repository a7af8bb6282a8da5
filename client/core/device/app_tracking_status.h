#pragma once

#include <string>

namespace qs::device {

// The player's consent to tracking across applications.
enum class AppTrackingStatus { Unknown, Denied, Restricted, Authorized, NotDetermined };

// The backend's names: "unknown", "denied", "restricted", "authorized" or "notDetermined".
const std::string& AsString(AppTrackingStatus status);

// Tracking counts as allowed unless it is denied or restricted.
constexpr bool IsTrackingPermissionGiven(AppTrackingStatus status) {
  return status != AppTrackingStatus::Denied && status != AppTrackingStatus::Restricted;
}

}  // namespace qs::device
