#pragma once

#include <SDL_ttf.h>

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <tuple>
#include <vector>

namespace host_extension {

struct Color {
  std::uint8_t R = 0, G = 0, B = 0, A = 255;

  // Towards white above 0, and towards black below.
  Color Lighter(double share) const;
  Color Faded(double opacity) const;
};

struct Area {
  double X = 0, Y = 0, Width = 0, Height = 0;  // from the top left

  Area Inside(double margin) const { return {X + margin, Y + margin, Width - 2 * margin, Height - 2 * margin}; }
  bool Contains(double x, double y) const { return x >= X && x < X + Width && y >= Y && y < Y + Height; }
};

// Pixels that belong to somebody else: four bytes each, row by row from the bottom.
struct Surface {
  std::uint8_t* Pixels = nullptr;
  int Width = 0;
  int Height = 0;

  bool operator==(const Surface&) const = default;
};

// Draws smooth shapes and text on a surface.
class Canvas {
 public:
  Canvas();
  ~Canvas();

  // Until the next call, everything is drawn there.
  void Begin(const Surface& surface);
  // Frees what was kept for the last picture and is no longer needed.
  void End();

  void Fill(const Area& area, const Color& top, const Color& bottom, double cornerRadius = 0);
  // Light in the middle of the area, and nothing at its edge or outside `clip`.
  void Glow(const Area& area, const Area& clip, const Color& color);
  // One line in the middle of the area. It gets smaller if it is too long.
  void Write(const std::string& text, const Area& area, double size, const Color& color);
  // A single character as a picture with a rim, which fills the area in one direction. Nothing is drawn outside `clip`.
  void DrawSymbol(const std::string& character, const Area& area, const Area& clip, const Color& color, double opacity);

 private:
  struct Closing {
    void operator()(TTF_Font* font) const { TTF_CloseFont(font); }
  };
  // The opacity of each pixel.
  struct Mask {
    int Width = 0, Height = 0;
    std::vector<std::uint8_t> Pixels;
    bool IsUsed = false;
  };

  TTF_Font* FontOf(int size, int rim);
  const Mask& MaskOf(const std::string& text, int size, int rim, bool isTrimmed);
  void Paint(const Mask& mask, double middleX, double middleY, const Area& clip, const Color& top, const Color& bottom);
  void Blend(int x, int y, const Color& color);

  Surface _surface;
  std::map<std::pair<int, int>, std::unique_ptr<TTF_Font, Closing>> _fonts;  // by size and rim
  std::map<std::tuple<std::string, int, int, bool>, Mask> _masks;
};

}  // namespace host_extension
