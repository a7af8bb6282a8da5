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

// Letters of one look on one line. They stay letters, so that whoever draws chooses how.
struct TextRun {
  std::string Letters;
  std::string Font;
  float Size = 0;
  Vector2 Start;  // the left end of the line that they stand on
  Color32 Tint;
};

// One thing that is seen. Lengths and points are pixels of what it is drawn on, from the bottom left; colours hold the
// opacity of the groups above and the tint that the material gives. A graphic describes itself in its own rectangle's
// space, and the list translates that.
struct DrawItem {
  Handle<Component> Source;
  VertexBuffer Mesh;
  std::vector<TextRun> Text;
  std::array<Vector2, 4> Corners;  // of its rectangle: bottom left, top left, top right, bottom right
  std::optional<Rectangle> Clip;   // nothing of it is seen outside

  std::shared_ptr<Texture> MainTexture;
  std::shared_ptr<Texture> AlphaTexture;  // none: the opacity is in the main one
  std::shared_ptr<Material> DrawnWith;
  PropertyBlock Properties;
};

// What one camera sees, from the back to the front; the last pass holds what lies flat on the screen.
struct DrawPass {
  Handle<Camera> From;
  std::shared_ptr<RenderTexture> Target;  // none: the screen
  Camera::Clearing ClearMode = Camera::Clearing::Nothing;
  Color BackgroundColor;
  std::vector<DrawItem> Items;
};

// All that is seen at this moment. Nobody keeps it: a window asks for it once a frame, at Moment::Render, and a test
// whenever it likes.
std::vector<DrawPass> ListDrawing(Scene& scene);

}  // namespace qs
