#pragma once

#include "base/container.h"
#include "engine/scene/game_object.h"

namespace qs::assets {
class IAssetBundlesService;
}

namespace qs::views {

// Asks the player to turn the device.
class IOrientationPromptManager {
 public:
  virtual ~IOrientationPromptManager() = default;
  // Throws if the prompt cannot be loaded.
  virtual void ShowOrientationPrompt() = 0;
  virtual void HideOrientationPrompt() = 0;
};

// Creates the prompt on first use and reuses it.
class OrientationPromptManager final : public Object, public IOrientationPromptManager {
 public:
  static constexpr const char* ChangeOrientationPromptPath = "Popup_ChangeOrientationPrompt";

  explicit OrientationPromptManager(GameObject& orientationLayer) : _orientationLayer(&orientationLayer) {}

  void ShowOrientationPrompt() override;
  void HideOrientationPrompt() override;

 private:
  void LoadPrompt();

  assets::IAssetBundlesService& _assetBundlesService = Inject<assets::IAssetBundlesService>();
  const Handle<GameObject> _orientationLayer;
  Handle<GameObject> _orientationPromptView;
};

}  // namespace qs::views
