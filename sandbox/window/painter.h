#pragma once

#include <vector>

#include "engine/graphics/draw_list.h"
#include "sandbox/window/drawn_textures.h"
#include "sandbox/window/letters.h"

namespace qs::sandbox {

// Paints what the engine says is seen. Parts that have no art yet become quiet boxes with their names.
class Painter {
 public:
  explicit Painter(SDL_Renderer& renderer);

  void Paint(const std::vector<DrawPass>& passes);

 private:
  void Paint(const DrawItem& item);
  void PaintMesh(const DrawItem& item);
  void PaintText(const TextRun& run);
  void PaintBox(const DrawItem& item);
  void SetClip(const DrawItem& item);

  SDL_Renderer& _renderer;
  DrawnTextures _textures;
  Letters _letters;
  float _height = 0;  // of what is painted on: the engine counts from the bottom, the renderer from the top
};

}  // namespace qs::sandbox
