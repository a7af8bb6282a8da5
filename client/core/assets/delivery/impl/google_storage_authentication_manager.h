#pragma once

#include <optional>
#include <string>

#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/assets/asset_sources_forward.h"
#include "client/core/assets/delivery/google_storage_jwt.h"

namespace qs::app {
class IServerTimeProvider;
}
namespace qs::network {
class EngineWebRequestConnectionFactory;
}

namespace qs::assets {

class IAssetBundlesProviderModel;
class IAssetBundlesService;
class ILobbyComponentService;
class IQuellstarWebCacheReader;

// Authorises downloads from cloud storage. The application ships without credentials: a service account's key file
// arrives in a bundle, and is exchanged for an access token. Both are kept in memory only.
class GoogleStorageAuthenticationManager final : public Object {
 public:
  // Completes at once unless the bundles currently come from cloud storage.
  Task<> Authenticate(CancellationToken token = {});

 private:
  using Credentials = GoogleStorageAuthenticationCredentials;

  bool IsCloudStorageInUse() const;
  AssetSourcePtr FindCredentialsBundle() const;
  Task<Credentials> FetchCredentials(AssetSourcePtr bundle, CancellationToken token);
  void DiscardCredentialsBundle(const std::string& bundleName);
  Task<> RequestAccessToken(Credentials credentials, CancellationToken token);
  // Renews the access token first if it is about to expire.
  Task<std::string> AuthorizationHeader();
  DateTime Now() const;

  IAssetBundlesProviderModel& _providerModel = Inject<IAssetBundlesProviderModel>();
  IAssetBundlesService& _assetBundlesService = Inject<IAssetBundlesService>();
  ILobbyComponentService& _lobbyComponentService = Inject<ILobbyComponentService>();
  network::EngineWebRequestConnectionFactory& _connections = Inject<network::EngineWebRequestConnectionFactory>();
  IQuellstarWebCacheReader& _webCacheReader = Inject<IQuellstarWebCacheReader>();
  app::IServerTimeProvider& _serverTimeProvider = Inject<app::IServerTimeProvider>();

  Credentials _credentials;
  std::string _authorization;
  DateTime _renewalTime;
  std::optional<Task<>> _renewal;  // shared by the downloads that start meanwhile
};

}  // namespace qs::assets
