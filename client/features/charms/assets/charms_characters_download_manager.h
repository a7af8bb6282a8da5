#pragma once

#include <map>
#include <memory>
#include <string>

#include "base/container.h"
#include "base/task.h"
#include "client/features/charms/charms_characters_download_manager.h"

namespace qs::assets {
class IAssetBundlesProviderModel;
}

namespace qs::charms {

class CharmCharacterAsset;

// Loads the figures of charms, each in a bundle of its own. They stay loaded until a screen unloads them.
class CharmsCharactersDownloadManager final : public Object, public ICharmsCharactersDownloadManager {
 public:
  // The screens that load characters.
  static constexpr const char* CharmsHub = "CharmsHub";
  static constexpr const char* CharmGameIcon = "CharmGameIcon";
  static constexpr const char* FragmentReveal = "FragmentReveal";

  Task<std::shared_ptr<CharmCharacterAsset>> LoadCharacter(std::string assetId, std::string viewName);
  void UnloadAllCharmsCharacters() override;
  // Keeps the characters that another screen has loaded too.
  void UnloadAllCharmsCharactersForView(const std::string& viewName);

 private:
  void Unload(const std::string& assetId);

  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  std::map<std::string, std::string> _viewNames;  // by the asset id; empty if several screens have loaded it
};

}  // namespace qs::charms
