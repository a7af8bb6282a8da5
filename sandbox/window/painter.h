#pragma once

#include <string>
#include <vector>

#include "engine/graphics/draw_list.h"
#include "sandbox/window/board.h"
#include "sandbox/window/drawn_textures.h"
#include "sandbox/window/letters.h"

namespace qs::sandbox {

// Paints the engine's draw passes. Parts without art are painted as plain boxes with their names.
class Painter {
 public:
  explicit Painter(SDL_Renderer& renderer);

  void Paint(const std::vector<DrawPass>& passes);
  // The layout of the last painted frame.
  Board& GetBoard() { return _board; }

  // Paints a question of the phone over the frame. Returns the areas of the answers, from the top left.
  std::vector<Rectangle> PaintQuestion(const std::string& question, const std::vector<std::string>& answers);

 private:
  void Paint(const DrawPass& pass);
  void PaintMesh(const DrawItem& item);
  void PaintText(const DrawItem& item);
  void PaintCaret(const DrawItem& item);
  void PaintPanel(const Board::Panel& panel);
  void PaintBox(const Board::Box& box);
  void Write(const std::string& text, float size, const Rectangle& area, const Color32& color);
  void Dim(float opacity);
  Vector2 OutputSize() const;
  void Fill(const Rectangle& area, const Color32& color);
  void SetClip(const DrawItem& item);

  SDL_Renderer& _renderer;
  DrawnTextures _textures;
  Letters _letters;
  Board _board;
  float _height = 0;  // of the render target, to flip Y: the engine's points up, the renderer's down
};

}  // namespace qs::sandbox
