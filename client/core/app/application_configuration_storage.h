#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/core/assets/asset_bundle_source_type.h"
#include "client/core/device/platform.h"

namespace qs {
class Json;
}

namespace qs::app {

// The build's settings from config.json. They never change while the client runs.
struct ApplicationConfigurationStorage {
  const std::string MeridialHost;  // host of the init backend
  const std::string NewRelicToken;
  const bool DebugConsoleEnabled = false;
  const device::EnvironmentType EnvironmentType = device::EnvironmentType::Invalid;
  const std::string BuildNumber;
  const std::string BranchName;
  const assets::AssetBundleSourceType AssetBundleSourceType = assets::AssetBundleSourceType::StreamingAssets;
  const std::string GoogleStorageEndpoint;  // in config.json, a path without a host is relative to MeridialHost
  const std::string GoogleStorageSourcePath;
  const device::ClientType ClientType = device::ClientType::Normal;
  const std::string EnvironmentId;  // environment of the remote configuration
  const std::string TolvarSigningKeyPath;
  // Of the crash game, each as Base64 text. The backend has the same values.
  const std::string CrashGameSigningKey;
  const std::string CrashGameTableKey;
  const std::string CrashGameTableVector;
  // Of the games of live-ops events. The event server has the same values.
  const std::string WhackAMoleSigningKey;
  const std::string SnowyAdventureSigningKey;
  const std::vector<std::string> WebStoreCallbackHosts;  // a link may lead back to the web store only on these

  // In a build with the debug console, this key in the player's preferences overrides MeridialHost.
  static constexpr const char* MeridialUrlOverrideKey = "MERIDIAL_URL_OVERRIDE";

  // Throws ArgumentOutOfRangeException for an unknown source of asset bundles, the only member without a default.
  static ApplicationConfigurationStorage FromData(const Json& data);
};

// True only for the string "true"; a JSON boolean does not count.
bool IsDebugConsoleEnabled(const Json& data);

// "editor", "streaming_assets", "google_cloud_storage" or "cdn"; throws ArgumentOutOfRangeException for anything else.
assets::AssetBundleSourceType GetAssetBundleSourceType(std::string_view text);

}  // namespace qs::app
