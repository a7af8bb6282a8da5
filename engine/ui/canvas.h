#pragma once

#include <string>

#include "engine/graphics/camera.h"
#include "engine/graphics/canvas_parts.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs {

enum class CanvasMode { ScreenOverlay, ScreenCamera, World };

// The root of a user interface. The outermost canvas fills the screen; its units are pixels unless a CanvasScaler
// changes them. As a screen overlay its world units are pixels; with a camera it is placed at PlaneDistance.
//
// Graphics on a canvas receive touches only if the canvas has a GraphicRaycaster.
class Canvas : public Component, public ICanvas {
 public:
  Setting<CanvasMode> Mode{"Mode", CanvasMode::ScreenOverlay};
  Ref<Camera> SeenBy{"SeenBy", Presence::Optional};  // null means the main camera
  Setting<float> PlaneDistance{"PlaneDistance", 100};

  // A nested canvas uses its own sorting only if this is set.
  Setting<bool> OverrideSorting{"OverrideSorting"};
  Setting<std::string> SortingLayer{"SortingLayer", "Default"};
  Setting<int> SortingOrder{"SortingOrder"};

  bool IsRoot() const { return &Root() == this; }
  const Canvas& Root() const;
  float ScaleFactor() const;  // pixels per unit, shared by all nested canvases

  bool OverridesSorting() const override { return OverrideSorting; }
  Sorting GetSorting() const override { return {*SortingLayer, *SortingOrder}; }
  Camera* WorldCamera() const override;

  // Resizes the canvas to the screen now. This also happens before each layout.
  void Fit();

  void OnEnabled() override;
  void OnDisabled() override;
};

// The camera that shows the part. Null on a screen overlay and outside of every canvas.
Camera* CameraOf(const GameObject& part);

// Lets touches reach the graphics of the canvas on the same object.
class GraphicRaycaster : public Component {};

}  // namespace qs
