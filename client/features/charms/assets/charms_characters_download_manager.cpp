/*
 * Loads character bundles on request and notes in _viewNames which view asked for each, so that a
 * view can later unload what it alone has loaded. An entry lives from the first successful load
 * until its bundle is unloaded.
 */
#include "client/features/charms/assets/charms_characters_download_manager.h"

#include <utility>
#include <vector>

#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/features/charms/assets/charm_character_asset.h"

namespace qs::charms {
namespace {

std::string CharacterBundle(const std::string& assetId) { return "CharmsCharacters/" + assetId; }

}  // namespace

Task<std::shared_ptr<CharmCharacterAsset>> CharmsCharactersDownloadManager::LoadCharacter(std::string assetId,
                                                                                          std::string viewName) {
  // The entry is made after the await, so a load that throws leaves nothing to unload.
  const auto character =
      co_await _bundles.LoadAsset<CharmCharacterAsset>(assets::AssetGroups::Charms, CharacterBundle(assetId), assetId);
  const auto [loaded, isNew] = _viewNames.emplace(assetId, viewName);
  // If "Hub" and then "Reveal" load the same character, the name is cleared and neither view's
  // unloading matches it any more. UnloadAllCharmsCharacters still frees it.
  if (!isNew && loaded->second != viewName) loaded->second.clear();
  co_return character;
}

void CharmsCharactersDownloadManager::UnloadAllCharmsCharacters() {
  for (const auto& [assetId, viewName] : std::exchange(_viewNames, {})) Unload(assetId);
}

void CharmsCharactersDownloadManager::UnloadAllCharmsCharactersForView(const std::string& viewName) {
  // The predicate also unloads, so a bundle and its entry go together.
  std::erase_if(_viewNames, [&](const auto& each) {
    if (each.second != viewName) return false;
    Unload(each.first);
    return true;
  });
}

void CharmsCharactersDownloadManager::Unload(const std::string& assetId) {
  _bundles.UnloadBundle(assets::AssetGroups::Charms, CharacterBundle(assetId));
}

}  // namespace qs::charms
