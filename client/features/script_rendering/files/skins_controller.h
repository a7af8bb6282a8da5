#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "base/callback.h"
#include "client/features/script_rendering/layer_part.h"

namespace qs {
class Json;
}

namespace qs::script_rendering {

class DynamicAssetSwitcher;
class SkinConfiguration;
struct Sprite2dCommand;

// Replaces pictures and videos of the running game by those of a skin.
class SkinsController final : public LayerPart<SkinsController> {
 public:
  // Gets false if the skin could not be loaded, or if another one was selected meanwhile.
  using Completion = Callback<bool>;

  SkinsController();
  ~SkinsController() override;

  std::string BaseRemote;  // the game's address

  // Takes the skins of a game's manifest.
  void Init(const Json& skins);
  // Skins are kept in a folder of their own below the game's cache.
  void InitializeStoragePath(const std::string& gameFolder);

  bool IsValidSkin(const std::string& skinId) const;
  // An unknown skin selects none: the game shows its own pictures.
  void UpdateSkin(const std::string& skinId, Completion completed);
  void UpdateSkinViaName(const std::string& skinName, Completion completed);
  std::vector<std::string> GetAllSkinIds() const;
  std::vector<std::string> GetAllSkinNames() const;

  bool CurrentlyOverriding(std::uint32_t materialHash) const;
  void ProvideOverride(Sprite2dCommand& command) const;
  void Clear();

 private:
  using Skin = std::shared_ptr<SkinConfiguration>;

  void OnCreated() override;
  void Select(Skin skin, Completion completed);
  void Deselect();
  void OnLoaded(bool isLoaded);

  Handle<DynamicAssetSwitcher> _dynamicAssetSwitcher;
  std::vector<Skin> _skinConfigurations;  // in the manifest's order
  Skin _selected;                         // null for the game's own pictures
  std::vector<Completion> _waiting;       // for the selected skin, while it is loaded
};

}  // namespace qs::script_rendering
