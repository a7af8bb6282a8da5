#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/assets/bundles/asset_source.h"

namespace qs::assets {

// The source of one variant of a bundle. A variant's name is the invariant name, a dot and a tag: "lobby.etc2".
class BundleSource : public AssetSource {
 public:
  BundleSource(std::string variantName, std::string invariantName, std::string url, std::string group, Hash128 hash,
               std::uint32_t crc, std::vector<std::string> dependencies = {});

  const std::string& InvariantName() const { return _invariantName; }
  // True for a file in the application's package ("jar:") and for a path without a scheme.
  bool IsLocal() const { return _isLocal; }

 private:
  std::string _invariantName;
  bool _isLocal;
};
using IBundleSource = BundleSource;

// Stands for the engine's built-in resources folder.
class ResourcesSource final : public BundleSource {
 public:
  static constexpr const char* DefaultBundleName = "res";

  explicit ResourcesSource(const std::string& bundleName = DefaultBundleName)
      : BundleSource(bundleName, bundleName, "", "", {}, 0) {}
};
using IResourcesSource = ResourcesSource;

struct AssetManagementUtils {
  // Cuts off the last dot and what follows it.
  static std::string GetBundleInvariantName(std::string_view bundleName);
};

}  // namespace qs::assets
