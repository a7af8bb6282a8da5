#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/assets/bundles/asset_source.h"

namespace qs::assets {

// What the names of a bundle's variants have in common: "lobby" for "lobby.etc2". A type of its own, because sources
// and loaded bundles are found only by their full names.
struct InvariantBundleName {
  std::string Text;
  friend bool operator==(const InvariantBundleName&, const InvariantBundleName&) = default;
};

// The source of one variant of a bundle.
class BundleSource : public AssetSource {
 public:
  BundleSource(std::string variantName, InvariantBundleName invariantName, std::string url, std::string group,
               Hash128 hash, std::uint32_t crc, std::vector<std::string> dependencies = {});

  const InvariantBundleName& InvariantName() const { return _invariantName; }
  // True for a file in the application's package ("jar:") and for a path without a scheme.
  bool IsLocal() const { return _isLocal; }

 private:
  InvariantBundleName _invariantName;
  bool _isLocal;
};

// Stands for the engine's built-in resources folder.
class ResourcesSource final : public BundleSource {
 public:
  static constexpr const char* DefaultBundleName = "res";

  explicit ResourcesSource(const std::string& bundleName = DefaultBundleName)
      : BundleSource(bundleName, {bundleName}, "", "", {}, 0) {}
};

struct AssetManagementUtils {
  // Cuts off the last dot and what follows it.
  static InvariantBundleName GetBundleInvariantName(std::string_view bundleName);
};

}  // namespace qs::assets
