#pragma once

#include "client/features/marketing/ads/testing/fake_iron_source.h"
#include "client/features/marketing/tracking/testing/recording_attribution_sdk.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_java_bridge.h"

namespace qs::app {

// Installs a recorder for each SDK that the client uses. The phone has no Google services.
inline void InstallRecordingSdks(FakeJavaBridge& java) {
  java.Answer("com.orvane.android.firebase.GoogleApiProvider", "isAvailable", false);
  Platform::Use<marketing::IAttributionSdk>(Make<marketing::RecordingAttributionSdk>());
  Platform::Use<marketing::IIronSource>(Make<marketing::FakeIronSource>());
}

}  // namespace qs::app
