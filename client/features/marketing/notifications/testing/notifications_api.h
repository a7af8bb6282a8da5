#pragma once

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

}  // namespace qs::marketing
