#pragma once

#include "client/features/marketing/ads/testing/fake_iron_source.h"
#include "client/features/marketing/notifications/testing/notifications_api.h"
#include "client/features/marketing/tracking/testing/recording_attribution_sdk.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_java_bridge.h"

namespace qs::app {

// Installs a recorder for each SDK that the client uses. The phone has no Google services.
inline void InstallRecordingSdks(FakeJavaBridge& java) {
  marketing::AddNotifications(java);
  marketing::ShipNotificationSettings();
  java.Answer("com.orvane.android.firebase.GoogleApiProvider", "isAvailable", false);
  Platform::Use<marketing::IIronSource>(Make<marketing::FakeIronSource>());
  Platform::Use<marketing::IAttributionSdk>(Make<marketing::RecordingAttributionSdk>());
}

}  // namespace qs::app
