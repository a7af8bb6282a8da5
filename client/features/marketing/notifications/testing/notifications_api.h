#pragma once

#include <string>

#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_java_bridge.h"

namespace qs::marketing {

inline constexpr const char* kNotificationsApi = "com.orvane.android.NotificationsApi";

// Fakes the Java classes for notifications. The player has allowed them, and no push message ever arrives.
inline void AddNotifications(FakeJavaBridge& java) {
  for (const char* each : {"hasPermission", "isNotificationEnabled", "initialize", "registerForNotifications"}) {
    java.Answer(kNotificationsApi, each, true);
  }
  for (const char* each : {"shouldShowRationale", "isNotificationPermissionSupported"}) {
    java.Answer(kNotificationsApi, each, false);
  }
  java.AddClass("com.orvane.android.NotificationData");
  java.Answer("java.util.HashMap", "put", nullptr);
}

// The client does not start without these settings. By default, it registers for no push messages.
inline void ShipNotificationSettings(const std::string& fields = "{}") {
  const std::string folder = JoinPath(Platform::Get<Folders>().InstalledData, "Resources");
  Platform::Get<IFiles>().Write(JoinPath(folder, "NotificationSettings.asset"),
                                R"({"type": "NotificationSettings", "fields": )" + fields + "}");
}

}  // namespace qs::marketing
