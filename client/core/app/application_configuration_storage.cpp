/*
 * Turns the JSON of the build configuration into an ApplicationConfigurationStorage. FromData
 * reads the debug setting first, since it decides whether the device may override the host, and
 * the host in turn can become part of the storage endpoint. Most missing values turn into empty
 * text or a default, but an unknown asset bundle source stops the whole read with an exception.
 */
#include "client/core/app/application_configuration_storage.h"

#include "base/exception.h"
#include "base/json.h"
#include "base/log/kit_log.h"
#include "engine/device/preferences.h"
#include "engine/platform.h"

namespace qs::app {
namespace {

std::string GetValue(std::string_view key, const Json& data) {
  // Null becomes empty text, which the callers treat as "not set". Numbers and other kinds are
  // returned as their JSON text.
  const Json& value = data[key];
  switch (value.GetKind()) {
    case Json::Kind::Null:
      return {};
    case Json::Kind::Text:
      return value.As<std::string>();
    case Json::Kind::Bool:
      return value.As<bool>() ? "True" : "False";
    default:
      return value.ToString();
  }
}

std::vector<std::string> GetList(std::string_view key, const Json& data) {
  std::vector<std::string> values;
  // An item that has no text is kept as an empty string, so the list stays as long as the one in
  // the data.
  for (const Json& each : data[key].Items()) values.push_back(each.Or(""));
  return values;
}

// The match is exact, including case. Other text, also an empty one, gives Invalid and no
// exception.
device::EnvironmentType GetEnvironmentType(std::string_view text) {
  if (text == "staging") return device::EnvironmentType::Staging;
  if (text == "uat") return device::EnvironmentType::Uat;
  if (text == "production") return device::EnvironmentType::Production;
  return device::EnvironmentType::Invalid;
}

std::string GetMeridialHost(const Json& data, bool isDebug) {
  // The stored override is read only in debug mode; otherwise the host comes from the data even if
  // an override is present. The warning leaves a trace in the log when one is used.
  if (isDebug) {
    const auto other = Platform::Get<IPreferences>().GetText(ApplicationConfigurationStorage::MeridialUrlOverrideKey);
    if (!other.empty()) {
      kit::Log::Warn("OVERRIDING MERIDIAL HOST: {0}", other);
      return other;
    }
  }
  return GetValue("meridialHost", data);
}

std::string GetGoogleStorageEndpoint(const Json& data, const std::string& meridialHost) {
  const std::string endpoint = GetValue("googleStorageEndpoint", data);
  if (endpoint.empty()) return "https://storage.googleapis.com";
  // A leading slash marks a path on the Meridial host: "/files" with the host "h" gives "h/files".
  // Other text is taken as a complete address.
  return endpoint.starts_with('/') ? meridialHost + endpoint : endpoint;
}

}  // namespace

bool IsDebugConsoleEnabled(const Json& data) { return GetValue("debugConsoleEnabled", data) == "true"; }

assets::AssetBundleSourceType GetAssetBundleSourceType(std::string_view text) {
  using Type = assets::AssetBundleSourceType;
  if (text == "editor") return Type::Editor;
  if (text == "streaming_assets") return Type::StreamingAssets;
  if (text == "google_cloud_storage") return Type::GoogleCloudStorage;
  if (text == "cdn") return Type::CDN;
  // There is no default source, so an absent value, which arrives here as empty text, throws as
  // well.
  throw ArgumentOutOfRangeException("assetBundleSource cannot be \"" + std::string(text) + "\"");
}

ApplicationConfigurationStorage ApplicationConfigurationStorage::FromData(const Json& data) {
  const bool isDebug = IsDebugConsoleEnabled(data);
  // Fetched once and used twice, so an overridden host also applies to a storage endpoint that is
  // given as a path.
  const std::string host = GetMeridialHost(data, isDebug);
  // A client type other than "premium" counts as normal, so a missing or misspelt one does not
  // fail.
  return {
      .MeridialHost = host,
      .NewRelicToken = GetValue("newRelicToken", data),
      .DebugConsoleEnabled = isDebug,
      .EnvironmentType = GetEnvironmentType(GetValue("environmentType", data)),
      .BuildNumber = GetValue("buildNumber", data),
      .BranchName = GetValue("branchName", data),
      .AssetBundleSourceType = GetAssetBundleSourceType(GetValue("assetBundleSource", data)),
      .GoogleStorageEndpoint = GetGoogleStorageEndpoint(data, host),
      .GoogleStorageSourcePath = GetValue("googleStorageSourcePath", data),
      .ClientType =
          GetValue("clientType", data) == "premium" ? device::ClientType::Premium : device::ClientType::Normal,
      .EnvironmentId = GetValue("environmentId", data),
      .TolvarSigningKeyPath = GetValue("tolvarSigningKeyPath", data),
      .CrashGameSigningKey = GetValue("crashGameSigningKey", data),
      .CrashGameTableKey = GetValue("crashGameTableKey", data),
      .CrashGameTableVector = GetValue("crashGameTableVector", data),
      .WhackAMoleSigningKey = GetValue("whackAMoleSigningKey", data),
      .SnowyAdventureSigningKey = GetValue("snowyAdventureSigningKey", data),
      .WebStoreCallbackHosts = GetList("webStoreCallbackHosts", data),
  };
}

}  // namespace qs::app
