/*
 * Declares the browser of the scene and the row that both of its lists share. A row knows nothing
 * of objects or components: it shows a text in a colour and runs the action it was given. The
 * browser keeps the choice and hands out new actions whenever it rebuilds the rows.
 */
#pragma once

#include <string>

#include "client/features/qa/overlay/ui/overlay_panel.h"

namespace qs::qa {

// A scene object or a component that can be chosen.
class SceneLineView final : public Component {
 public:
  Ref<Text> NameText{"_nameText"};
  Ref<Button> Press{"_button"};

  void OnCreated() override;
  void Show(const std::string& text, const Color& color, Action pressed);

 private:
  // Replaced on every Show, because a reused row may stand for another object or component.
  Action _pressed;
};

// Browses the objects of the running client.
class SceneExplorerView final : public OverlayPanel {
 public:
  Record<RowList<SceneLineView>> SceneObjects{"_sceneObjects"};
  Record<RowList<SceneLineView>> SceneComponents{"_sceneComponents"};
  Ref<Button> ToggleRendererButton{"_toggleRendererButton"};
  Ref<Button> ToggleEnabledButton{"_toggleEnabledButton"};
  Ref<Button> CalculateMemoryUseButton{"_calculateMemoryUseButton"};
  Ref<Text> SelectedSceneObjectNameText{"_selectedSceneObjectNameText"};
  Ref<Text> SelectedComponentFields{"_selectedComponentFields"};
  Ref<Text> MemoryDisplayForSceneObject{"_memoryDisplayForSceneObject"};

  void OnCreated() override;

 private:
  void Explore(GameObject* object);
  void ShowDetailsForComponent(Component* component);
  void ToggleRenderer();
  void CalculateMemoryUse();

  Handle<GameObject> _explored;  // null is the scene's root
  // The component whose fields are shown, or null if none is chosen. It belongs to _explored, so
  // Explore clears it.
  Handle<Component> _component;
};

}  // namespace qs::qa
