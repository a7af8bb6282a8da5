#pragma once

#include <string>

#include "engine/graphics/camera.h"
#include "engine/graphics/canvas_parts.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs {

enum class CanvasMode { ScreenOverlay, ScreenCamera, World };

// What the user interface hangs on. The outermost one fills the screen: its own units are pixels until a CanvasScaler
// says otherwise. Flat on the screen the world's units are pixels; in front of a camera it stands at PlaneDistance.
//
// Touches reach what is drawn on a canvas only while that has a GraphicRaycaster.
class Canvas : public Component, public ICanvas {
 public:
  Setting<CanvasMode> Mode{"Mode", CanvasMode::ScreenOverlay};
  Ref<Camera> SeenBy{"SeenBy", Presence::Optional};  // none: the main one
  Setting<float> PlaneDistance{"PlaneDistance", 100};

  // A canvas inside another has a sorting of its own when it overrides.
  Setting<bool> OverrideSorting{"OverrideSorting"};
  Setting<std::string> SortingLayer{"SortingLayer", "Default"};
  Setting<int> SortingOrder{"SortingOrder"};

  bool IsRoot() const { return &Root() == this; }
  const Canvas& Root() const;
  float ScaleFactor() const;  // pixels of one unit, on the whole tree of canvases

  bool OverridesSorting() const override { return OverrideSorting; }
  Sorting GetSorting() const override { return {*SortingLayer, *SortingOrder}; }
  Camera* WorldCamera() const override;

  // Takes the screen's size now. That also happens before each layout.
  void Fit();

  void OnEnabled() override;
  void OnDisabled() override;
};

// Lets touches reach the graphics of the canvas on the same object.
class GraphicRaycaster : public Component {};

}  // namespace qs
