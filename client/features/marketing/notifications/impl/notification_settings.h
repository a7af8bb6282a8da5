#pragma once

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::marketing {

enum class VisibilityLevel { OnlyWhenBackgrounded, Always };

// How this build uses the phone's notifications. A content file sets it.
class NotificationSettings final : public DataAsset {
 public:
  Setting<int> InitialPushNotificationId{"InitialPushNotificationId", 10000};
  Setting<bool> RegisterForGoogleNotifications{"RegisterForGoogleNotifications"};
  Setting<VisibilityLevel> NotificationVisibility{"NotificationVisiblityLevel"};  // content files spell it so
  Setting<bool> RestoreNotificationsOnRebootByDefault{"RestoreNotificationsOnRebootByDefault", true};
  Setting<bool> EnableOnStart{"EnableOnStart"};
};

}  // namespace qs::marketing
