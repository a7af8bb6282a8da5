/*
 * Builds the paths and URLs at which the different sources keep their bundles. The base class
 * joins the parts in a fixed order, and each provider supplies just the base path through
 * BasePathOf. An empty base path means that the source does not have the group, and that emptiness
 * is passed on to the caller instead of a partial path.
 */
#include "client/core/assets/delivery/impl/bundle_providers.h"

#include "api/assets/records.h"
#include "base/log/kit_log.h"
#include "base/text.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/assets/asset_bundle_variant_provider.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::assets {
namespace {

constexpr const char* kPlatformSegment = "Android";
constexpr const char* kRemoteAssetsDestinationPath = "AssetBundlesRemote";
constexpr const char* kLocalFilePathPrefix = "file://";

// Unlike JoinPath, this skips empty segments and never drops what precedes a segment that starts with "/".
std::string JoinSegments(std::initializer_list<std::string_view> segments) {
  std::string path;
  for (const std::string_view segment : segments) {
    // The separator is added only where needed: "a/", "" and "b" give "a/b", since the first
    // already ends in a slash and the empty one adds nothing.
    if (!path.empty() && !segment.empty() && !path.ends_with('/')) path += '/';
    path += segment;
  }
  return path;
}

}  // namespace

std::string AssetBundleProvider::GetPathForBundle(const std::string& group, const std::string& bundleName) const {
  const std::string root = GetRootPathForGroup(group);
  // Without this check, an unknown group would yield a path starting at the platform segment,
  // which looks usable but leads nowhere.
  if (root.empty()) return {};
  // With base "base", group "g", variant path "v" and bundle "b" this gives "base/g/Android/v/b".
  // Without variants the empty segment drops out, leaving "base/g/Android/b".
  return JoinSegments({root, kPlatformSegment, _variants ? _variants->AssetBundleVariantPath() : "", bundleName});
}

std::string AssetBundleProvider::GetRootPathForGroup(const std::string& group) const {
  const std::string base = BasePathOf(group);
  return base.empty() ? base : JoinSegments({base, group});
}

CdnAssetBundleProvider::CdnAssetBundleProvider(const IAssetBundleVariantProvider& variants,
                                               const Components& components)
    : AssetBundleProvider(&variants) {
  for (const auto& component : components) {
    if (!component) continue;
    // Keys are stored in lower case while BasePathOf looks up the group as given, so a group is
    // found only by its lower-case name.
    const std::string name = ToLower(component->ComponentName);
    // The first component with a usable root path wins. One without a path is not stored, so it
    // does not block a later component of the same name.
    if (_bundleGroupBasePaths.contains(name)) {
      kit::Log::Warn("Duplicate Lobby Component Configured... Please double check config and delete any duplicate!");
    } else if (!component->ComponentAsset || Trim(component->ComponentAsset->RootPath).empty()) {
      kit::Log::Warn(
          "Lobby Component Base Path for {0} Missing... Please check config or report issue with server devs !", name);
    } else {
      _bundleGroupBasePaths[name] = component->ComponentAsset->RootPath;
    }
  }
}

std::string CdnAssetBundleProvider::BasePathOf(const std::string& group) const {
  const auto found = _bundleGroupBasePaths.find(group);
  return found == _bundleGroupBasePaths.end() ? "" : found->second;
}

// The base URL is the same for each group and ends in a fixed segment, so it is never empty and
// this source reports a path for any group.
GoogleCloudStorageBundleProvider::GoogleCloudStorageBundleProvider(
    const app::ApplicationConfigurationStorage& configuration, const IAssetBundleVariantProvider& variants)
    : AssetBundleProvider(&variants),
      _googleStorageBaseUrl(
          JoinSegments({configuration.GoogleStorageEndpoint, configuration.GoogleStorageSourcePath, "asset-bundles"})) {
}

std::string StreamingAssetsBundleProvider::BasePathOf(const std::string&) const {
  const std::string path = JoinSegments({Platform::Get<Folders>().StreamingAssets, kRemoteAssetsDestinationPath});
  return path.find("://") == std::string::npos ? kLocalFilePathPrefix + path : path;
}

std::string EditorAssetsBundleProvider::BasePathOf(const std::string&) const {
  return kLocalFilePathPrefix +
         JoinSegments({FolderOf(Platform::Get<Folders>().InstalledData), kRemoteAssetsDestinationPath});
}

}  // namespace qs::assets
