#pragma once

#include <map>
#include <string>
#include <utility>

#include "engine/math.h"
#include "sandbox/window/sdl.h"

namespace qs::sandbox {

// Draws lines of text with a system font.
class Letters {
 public:
  explicit Letters(SDL_Renderer& renderer);
  ~Letters();

  struct Line {
    std::string Text;
    float Size = 0;   // in pixels
    Vector2 Start;    // the left end of the baseline, measured from the top left
    float Width = 0;  // the line is stretched to this width
    Color32 Tint;
    float Turn = 0;  // clockwise around the start, in degrees
  };
  void Write(const Line& line);
  float WidthOf(const std::string& text, float size);

  // Frees the cached lines that were not drawn since the last call.
  void Sweep();

 private:
  struct Written {
    SdlPointer<SDL_Texture> Picture;
    int Height = 0;
    int Ascent = 0;
    bool IsUsed = false;
  };

  Written& Find(const std::string& text, int size);
  _TTF_Font* FontOf(int size);

  SDL_Renderer& _renderer;
  bool _isReady;
  std::map<int, SdlPointer<_TTF_Font>> _fonts;
  std::map<std::pair<std::string, int>, Written> _written;
};

}  // namespace qs::sandbox
