/*
 * Chooses which variant of a bundle to load, using the tags set as active. The repository tests
 * the tag at the end of a name, and the resolver applies that test to the registered sources that
 * share an invariant name.
 */
#include "client/core/assets/bundles/impl/bundle_variants.h"

#include <algorithm>
#include <optional>

#include "base/text.h"
#include "client/core/assets/bundles/asset_source_repository.h"
#include "client/core/assets/bundles/bundle_source.h"

namespace qs::assets {

void BundleVariantRepository::SetActiveVariants(const std::vector<std::string>& tags) {
  _activeVariants.clear();
  for (const std::string& tag : tags) _activeVariants.push_back(ToLower(tag));
}

bool BundleVariantRepository::IsBundleSupported(const std::string& bundleName) const {
  std::vector<std::string> pieces = Split(ToLower(bundleName), '.');
  std::erase(pieces, "");
  // With "hd" active, "Icons.HD" splits into "icons" and "hd" and is supported, while "icons.sd"
  // is not. Only the last piece counts.
  return pieces.size() < 2 || std::ranges::find(_activeVariants, pieces.back()) != _activeVariants.end();
}

std::string BundleVariantResolver::ResolveBundle(const std::string& bundleName) const {
  std::optional<std::string> variant;
  for (const AssetSourcePtr& each : _assetSourceReader.GetAllSources()) {
    const auto* source = dynamic_cast<const BundleSource*>(each.get());
    if (!source || source->InvariantName().Text != bundleName) continue;
    if (!_variantRepository.IsBundleSupported(source->Name())) continue;
    // If "ui.hd" and "ui.sd" share the invariant name "ui" and both tags are active, the second
    // match throws, so the order of the sources cannot decide.
    if (variant) throw InvalidOperationException("Bundle '" + bundleName + "' has more than one supported variant.");
    variant = source->Name();
  }
  return variant.value_or(bundleName);
}

}  // namespace qs::assets
