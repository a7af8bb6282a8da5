#include "client/core/assets/delivery/impl/google_storage_authentication_manager.h"

#include <algorithm>

#include "base/json.h"
#include "base/text.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/assets/bundles/asset_source.h"
#include "client/core/assets/cache/quellstar_web_cache_reader.h"
#include "client/core/assets/lobby_component_service.h"
#include "client/core/network/http_connection.h"
#include "client/core/network/web_request_connection_factory.h"
#include "client/core/utils/timing/time.h"
#include "engine/assets/text_asset.h"

namespace qs::assets {
namespace {

constexpr const char* kAuthenticationComponentName = "google_storage_authentication";
constexpr const char* kAuthenticationGroupName = "GoogleStorageAuthentication";
constexpr const char* kCredentialsAssetName = "credentials";
constexpr std::int64_t kAccessTokenSeconds = GoogleStorageAuthenticationJwtFactory::OneHourInSeconds;
// A download's retries repeat its header, so the token must outlast them.
constexpr std::int64_t kRenewalMarginSeconds = 300;

}  // namespace

Task<> GoogleStorageAuthenticationManager::Authenticate(CancellationToken token) {
  if (!IsCloudStorageInUse()) co_return;
  co_await RequestAccessToken(co_await FetchCredentials(FindCredentialsBundle(), token), token);
  for (const char* group : AssetGroups::Remote) {
    _webCacheReader.SetRequestHeaderSourceForGroup(group, "Authorization", [weak = std::weak_ptr(Self(this))] {
      const auto self = weak.lock();
      return self ? self->AuthorizationHeader() : Task<std::string>::FromResult("");
    });
  }
}

bool GoogleStorageAuthenticationManager::IsCloudStorageInUse() const {
  return _providerModel.CurrentProviderType() == AssetBundleSourceType::GoogleCloudStorage;
}

AssetSourcePtr GoogleStorageAuthenticationManager::FindCredentialsBundle() const {
  const auto component = _lobbyComponentService.GetLobbyComponent(kAuthenticationComponentName);
  if (!component) {
    throw Exception(
        "Unable to find google_storage_authentication lobby component... Please make sure to configure this properly.");
  }
  if (component->Assets.empty()) {
    throw Exception(
        "GoogleStorageAuthenticationComponentAssets are empty. Make sure init data has been received first. If it is, "
        "please check google_storage_authentication lobby component exist");
  }
  if (Trim(component->Assets.front()->Url()).empty())
    throw Exception("GoogleStorageAuthenticationComponentAsset is empty");
  return component->Assets.front();
}

Task<GoogleStorageAuthenticationCredentials> GoogleStorageAuthenticationManager::FetchCredentials(
    AssetSourcePtr bundle, CancellationToken token) {
  _assetBundlesService.DeleteOldAssetBundles(kAuthenticationGroupName, {bundle});
  try {
    co_await _assetBundlesService.FetchBundle(bundle->Name(), bundle->Url(), kAuthenticationGroupName, {}, token);
  } catch (...) {
    DiscardCredentialsBundle(bundle->Name());  // a fetch can fail after its download
    throw;
  }
  const auto file = _assetBundlesService.LoadAsset<TextAsset>(
      _assetBundlesService.GetAssetLocation(bundle->Name(), kCredentialsAssetName));
  DiscardCredentialsBundle(bundle->Name());
  if (!file) throw Exception("GoogleStorageAuthenticationCredentials is missing");
  co_return Credentials::Parse(file->Text());
}

// The private key must not stay readable on disk, or through the bundle.
void GoogleStorageAuthenticationManager::DiscardCredentialsBundle(const std::string& bundleName) {
  _assetBundlesService.UnloadFetchedExternalBundle(bundleName);
  _assetBundlesService.DeleteCachedGroup(kAuthenticationGroupName, false);
}

Task<> GoogleStorageAuthenticationManager::RequestAccessToken(Credentials credentials, CancellationToken token) {
  const DateTime issuedTime = Now();
  const auto request = std::make_shared<api::HttpRequest>();
  request->Url = credentials.TokenUri;
  request->Method = api::HttpMethod::Post;
  request->AddHeader("Content-Type", "application/x-www-form-urlencoded");
  request->AddFormParameter("grant_type", "urn:ietf:params:oauth:grant-type:jwt-bearer");
  request->AddFormParameter(
      "assertion",
      GoogleStorageAuthenticationJwtFactory::Create(
          credentials, issuedTime, GoogleStorageAuthenticationScope::DevStorageReadOnly, kAccessTokenSeconds));
  const auto connection = _connections.Create<std::string>(request);
  co_await connection->Start({}, token);

  const std::string* body = network::BodyOf<std::string>(connection->Response().get());
  const Json response = Json::Parse(body ? *body : "");
  const std::int64_t lifetime =
      std::clamp<std::int64_t>(response["expires_in"].Or(kAccessTokenSeconds), 0, kAccessTokenSeconds);
  _credentials = std::move(credentials);
  _authorization = response["token_type"].Or("") + ' ' + response["access_token"].Or("");
  _renewalTime = issuedTime + TimeSpan::FromSeconds(static_cast<double>(lifetime - kRenewalMarginSeconds));
}

Task<std::string> GoogleStorageAuthenticationManager::AuthorizationHeader() {
  // After a soft restart the same groups may come from another source, which must not see the token.
  if (!IsCloudStorageInUse()) co_return "";
  if (Now() >= _renewalTime) {
    if (!_renewal || _renewal->IsDone()) _renewal = RequestAccessToken(_credentials, {});
    co_await Task<>(*_renewal);
  }
  co_return _authorization;
}

DateTime GoogleStorageAuthenticationManager::Now() const { return _serverTimeProvider.Time().Now(); }

}  // namespace qs::assets
