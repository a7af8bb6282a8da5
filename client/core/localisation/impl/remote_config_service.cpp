/*
 * Fetches the remote configuration through the online services and converts it to typed data. A
 * load initialises the services, signs in if needed, selects the environment and then fetches. An
 * exception in any of these steps is logged and becomes a null result.
 */
#include "client/core/localisation/impl/remote_config_service.h"

#include "base/json.h"
#include "base/log/log.h"
#include "base/text.h"
#include "engine/net/online_services.h"

namespace qs::localisation {
namespace {

// Names match in any letter case, because the configuration is written by hand.
template <class T>
void Read(const Json& configuration, std::string_view name, T& value) {
  for (const auto& [member, content] : configuration.Members()) {
    // A null or absent member leaves the default in place. If two members differ only in letter
    // case, the one visited last wins.
    if (EqualsIgnoreCase(member, name) && !content.IsNull()) value = content.As<T>();
  }
}

}  // namespace

Task<std::shared_ptr<const RemoteConfigData>> RemoteConfigService::LoadRemoteConfig() {
  try {
    co_await InitializeRemoteConfig();
    // Awaited inside the try block, so that a failed fetch is caught below.
    co_return co_await FetchRemoteAttributes();
  } catch (const std::exception& failure) {
    Log::Warn(this, failure.what());
  }
  co_return nullptr;
}

Task<> RemoteConfigService::InitializeRemoteConfig() {
  co_await _online.Initialize();
  // A later load skips this while the session lasts.
  if (!_online.IsSignedIn()) co_await _online.SignInAnonymously();
}

Task<std::shared_ptr<const RemoteConfigData>> RemoteConfigService::FetchRemoteAttributes() {
  _online.SetEnvironment(_configuration.EnvironmentId);
  const Json configuration = co_await _online.FetchConfiguration();
  if (!configuration.IsObject()) throw Exception("Failed to fetch remote config");

  auto data = std::make_shared<RemoteConfigData>();
  Read(configuration, "MaintenanceEnabled", data->MaintenanceEnabled);
  Read(configuration, "MaintenanceMessage", data->MaintenanceMessage);
  Read(configuration, "MaintenanceRetryAfterSeconds", data->MaintenanceRetryAfterSeconds);
  co_return data;
}

}  // namespace qs::localisation
