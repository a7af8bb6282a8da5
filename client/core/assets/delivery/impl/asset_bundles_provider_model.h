/*
 * Declares the model that turns a bundle group and name into a path at the current bundle source
 * and fetches bundles from there. Init data feeds ChooseSource and MakeProvider, and their results
 * have a place in _sourceType and _provider, on which the path getters depend. Wanted describes
 * one request, either to load a bundle or only to download it, and _missing collects the requests
 * left for later. Since paths need a provider, init data has to come before any path can be given.
 */
#pragma once

#include <compare>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "api/init/forward.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/delivery/impl/bundle_providers.h"
#include "client/core/wiring/model.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::assets {

class IAssetBundlesService;

class AssetBundlesProviderModel final : public Model, public IAssetBundlesProviderModel {
 public:
  // Deletes the cached bundles, except the lobby's, if another version of the application or the engine has downloaded
  // them.
  AssetBundlesProviderModel();
  void Initialize() override;
  void Reset() override;

  // Before a source has been chosen from init data, this is the type that the configuration names.
  AssetBundleSourceType CurrentProviderType() const override { return _sourceType; }

  Task<> LoadBundle(std::string bundleGroup, std::string bundleName, ProgressSink progress,
                    CancellationToken token) override;
  Task<> DownloadAssetBundle(std::string bundleGroup, std::string bundleName, ProgressSink progress,
                             CancellationToken token) override;
  // Unlike LoadBundle, this takes no token, so a caller cannot cancel it through the call.
  Task<> LoadUntilThere(std::string bundleGroup, std::string bundleName, ProgressSink progress) override;
  Task<> DownloadUntilThere(std::string bundleGroup, std::string bundleName) override;
  void UnloadBundle(const std::string& bundleGroup, const std::string& bundleName) override;
  bool IsAssetBundleLoaded(const std::string& bundleName) const override;

  Task<std::shared_ptr<Object>> LoadAsset(AssetType type, std::string bundleGroup, std::string bundleName,
                                          std::string assetName, ProgressSink progress,
                                          CancellationToken token) override;
  std::shared_ptr<Object> GetLoadedAsset(const AssetType& type, const std::string& bundleName,
                                         const std::string& assetName) override;
  std::string GetAssetLocation(const std::string& bundleName, const std::string& assetName) const override;

  bool IsBundleCached(const std::string& bundleGroup, const std::string& bundleName) const override;
  std::vector<std::string> GetAllAssetBundles(const std::string& bundleGroup) const override;
  void DeleteAssetBundlesInGroup(const std::string& bundleGroup, const std::vector<std::string>& bundleNames) override;

  std::string GetPathForBundle(const std::string& bundleGroup, const std::string& bundleName) const override;
  std::string GetRootPathForBundleGroup(const std::string& bundleGroup) const override;

 private:
  // The defaulted comparison goes by Group, then Name, then IsToLoad. In a std::set, equal
  // requests collapse into one, while a load and a mere download of the same bundle remain two
  // entries.
  struct Wanted {
    std::string Group;
    std::string Name;
    bool IsToLoad;
    auto operator<=>(const Wanted&) const = default;
  };

  Task<> FetchUntilThere(Wanted bundle, ProgressSink progress);
  Task<> FetchLater(Wanted bundle);
  void DeleteRemoteGroups();
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  AssetBundleSourceType ChooseSource(const api::init::InitData& data) const;
  std::unique_ptr<AssetBundleProvider> MakeProvider(const api::init::InitData& data) const;
  // Throws before the first init data.
  const AssetBundleProvider& Provider() const;

  app::ApplicationConfigurationStorage& _configuration = Inject<app::ApplicationConfigurationStorage>();
  IAssetBundlesService& _service = Inject<IAssetBundlesService>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  IAssetBundleVariantProvider& _variants = Inject<IAssetBundleVariantProvider>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  // This initializer reads _configuration, and members are initialized in the order of their
  // declaration, so it must stay below that member.
  AssetBundleSourceType _sourceType = _configuration.AssetBundleSourceType;
  // Null until init data has arrived, so code that needs a path should go through Provider(),
  // which throws instead of dereferencing null.
  std::unique_ptr<AssetBundleProvider> _provider;
  std::set<Wanted> _missing;  // those that FetchLater asks for
  CancellationSource _run;    // until the next soft restart
};

}  // namespace qs::assets
