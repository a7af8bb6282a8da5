#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "api/assets/forward.h"

namespace qs::app {
struct ApplicationConfigurationStorage;
}

namespace qs::assets {

class IAssetBundleVariantProvider;

// Knows where one source keeps its bundles: base/group/Android/variant/bundle.
class AssetBundleProvider {
 public:
  virtual ~AssetBundleProvider() = default;

  // Both are empty if the source has no base path for the group.
  std::string GetPathForBundle(const std::string& group, const std::string& bundleName) const;
  std::string GetRootPathForGroup(const std::string& group) const;

 protected:
  // Null for a source that has only one texture variant.
  explicit AssetBundleProvider(const IAssetBundleVariantProvider* variants = nullptr) : _variants(variants) {}

 private:
  virtual std::string BasePathOf(const std::string& group) const = 0;

  const IAssetBundleVariantProvider* const _variants;
};

// Each group's base path is the root path of the lobby component with its name.
class CdnAssetBundleProvider final : public AssetBundleProvider {
 public:
  using Components = std::vector<std::shared_ptr<api::assets::ILobbyComponentJson>>;
  CdnAssetBundleProvider(const IAssetBundleVariantProvider& variants, const Components& components);

 private:
  std::string BasePathOf(const std::string& group) const override;

  std::map<std::string, std::string> _bundleGroupBasePaths;
};

class GoogleCloudStorageBundleProvider final : public AssetBundleProvider {
 public:
  GoogleCloudStorageBundleProvider(const app::ApplicationConfigurationStorage& configuration,
                                   const IAssetBundleVariantProvider& variants);

 private:
  std::string BasePathOf(const std::string&) const override { return _googleStorageBaseUrl; }

  const std::string _googleStorageBaseUrl;
};

class StreamingAssetsBundleProvider final : public AssetBundleProvider {
  std::string BasePathOf(const std::string&) const override;
};

// A folder beside the application's data, into which a content tool builds the bundles.
class EditorAssetsBundleProvider final : public AssetBundleProvider {
  std::string BasePathOf(const std::string&) const override;
};

}  // namespace qs::assets
