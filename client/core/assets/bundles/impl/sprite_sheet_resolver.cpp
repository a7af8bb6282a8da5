/*
 * Answers sheet lookups from the configuration, translating bundle names into their variants and
 * asset keys into the locations that the configuration uses.
 */
#include "client/core/assets/bundles/impl/sprite_sheet_resolver.h"

#include "base/text.h"
#include "client/core/assets/bundles/impl/bundle_variants.h"

namespace qs::assets {

std::optional<std::string> SpriteSheetResolver::ResolveSpriteSheetBundle(const std::string& sheetName) const {
  const std::string bundleName = _config.GetSpriteSheetBundle(sheetName);
  // An unknown sheet has a blank bundle, which must not reach the variant resolver.
  if (Trim(bundleName).empty()) return std::nullopt;
  return _variantResolver.ResolveBundle(bundleName);
}

std::vector<std::string> SpriteSheetResolver::ResolveSpriteSheets(const AssetKey& asset) const {
  return _config.GetAssetSpriteSheets(_locationParser.ReverseParse(asset));
}

}  // namespace qs::assets
