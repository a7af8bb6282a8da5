#pragma once

#include <memory>

#include "base/container.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"

namespace qs::assets {
class IAssetBundlesService;
}
namespace qs::slots {
class ISlotGameLoader;
class IUnifiedPlayer;
}  // namespace qs::slots
namespace qs::views {
class IViewManager;
struct ViewData;
}  // namespace qs::views

namespace qs::qa {

// Buttons to play the open slot game by hand, whatever its own look like.
class GameDebugPanel final : public Component {
 public:
  Ref<InputField> FeatureInput{"FeatureInput"};
  Ref<Button> TriggerFeature{"TriggerFeature"};
  Ref<Button> IncreaseBet{"IncreaseBet"};
  Ref<Button> DecreaseBet{"DecreaseBet"};
  Ref<Button> MaxBet{"MaxBet"};
  Ref<Button> Spin{"Spin"};
  Ref<Button> Exit{"Exit"};

  // Call once. Until then, the buttons do nothing.
  void Configure(slots::IUnifiedPlayer& player, slots::ISlotGameLoader& loader);
  void OnUpdate(float seconds) override { Refresh(); }

 private:
  void Refresh();

  slots::IUnifiedPlayer* _player = nullptr;
};

// Adds a GameDebugPanel to each game that opens. The client itself doesn't create it.
class DebugConsoleCreator final : public Object {
 public:
  static constexpr const char* kPanelTemplate = "GameDebugPanel";

  DebugConsoleCreator();

  void ToggleGameDebugPanel();

 private:
  void OnViewAdded(const std::shared_ptr<views::ViewData>& view);

  views::IViewManager& _viewManager = Inject<views::IViewManager>();
  assets::IAssetBundlesService& _assets = Inject<assets::IAssetBundlesService>();
  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  slots::ISlotGameLoader& _loader = Inject<slots::ISlotGameLoader>();
  Handle<GameObject> _panel;  // destroyed with the game's view
};

}  // namespace qs::qa
