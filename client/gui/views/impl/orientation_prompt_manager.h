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
  // Fails when the prompt cannot be loaded.
  virtual void ShowOrientationPrompt() = 0;
  virtual void HideOrientationPrompt() = 0;
};

// Makes the prompt when it is first shown, and keeps it.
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
