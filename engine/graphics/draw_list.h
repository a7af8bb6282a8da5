#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/graphics/camera.h"
#include "engine/graphics/material.h"
#include "engine/graphics/vertex_buffer.h"
#include "engine/scene/handle.h"

namespace qs {

class Scene;

// Letters of one style on one line. They are kept as text, so that the renderer chooses how to draw them.
struct TextRun {
  std::string Letters;
  std::string Font;
  float Size = 0;
  Vector2 Start;  // the left end of the baseline
  Color32 Tint;
  float Stretch = 1;  // of the width that the size gives, such as 0.5 while the text flips
};

// One visible item. Lengths and points are in pixels of the render target, from the bottom left; colours include the
// opacity of the parent groups and the material's tint. A graphic describes itself in its own rectangle's space, and
// the list converts that.
struct DrawItem {
  Handle<Component> Source;
  VertexBuffer Mesh;
  std::vector<TextRun> Text;
  std::array<Vector2, 4> Corners;  // of its rectangle: bottom left, top left, top right, bottom right
  std::optional<Rectangle> Clip;   // the item is not drawn outside this

  std::shared_ptr<Texture> MainTexture;
  std::shared_ptr<Texture> AlphaTexture;  // null if the main texture holds the opacity
  std::shared_ptr<Material> DrawnWith;
  PropertyBlock Properties;
};

// What one camera sees, from back to front; the last pass holds the screen overlay.
struct DrawPass {
  Handle<Camera> From;
  std::shared_ptr<RenderTexture> Target;  // null means the screen
  Camera::Clearing ClearMode = Camera::Clearing::Nothing;
  Color BackgroundColor;
  std::vector<DrawItem> Items;
};

// Lists everything that is visible now. The result is not cached: a window calls this once a frame, at Moment::Render,
// and a test at any time.
std::vector<DrawPass> ListDrawing(Scene& scene);

}  // namespace qs
