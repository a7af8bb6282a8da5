/*
 * Classifies the url of a bundle as local or remote when its source is built, and derives
 * invariant names from full ones.
 */
#include "client/core/assets/bundles/bundle_source.h"

#include <utility>

#include "base/text.h"

namespace qs::assets {
namespace {

bool StartsWithScheme(std::string_view url) {
  const std::string lower = ToLower(url);
  const std::size_t end = lower.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789+-.");
  return end != std::string::npos && lower[end] == ':' && lower[0] >= 'a' && lower[0] <= 'z';
}

}  // namespace

// The base has already taken over the url parameter, so _isLocal must be computed from Url().
// "jar:" is itself a scheme and needs its own test.
BundleSource::BundleSource(std::string variantName, InvariantBundleName invariantName, std::string url,
                           std::string group, Hash128 hash, std::uint32_t crc, std::vector<std::string> dependencies)
    : AssetSource(std::move(variantName), std::move(url), std::move(group), hash, crc, std::move(dependencies)),
      _invariantName(std::move(invariantName)),
      _isLocal(Url().starts_with("jar:") || !StartsWithScheme(Url())) {}

// "a.b.etc2" becomes "a.b". Without a dot, rfind gives npos and the whole name is kept.
InvariantBundleName AssetManagementUtils::GetBundleInvariantName(std::string_view bundleName) {
  return {std::string(bundleName.substr(0, bundleName.rfind('.')))};
}

}  // namespace qs::assets
