/*
 * Draws a line of text by rendering it once in white, keeping the texture under its text and font
 * size, and then tinting, stretching and turning that texture at each draw. Write marks a line as
 * used and Sweep drops the unmarked ones, so Sweep belongs after a whole frame, not between its
 * lines.
 */
#include "sandbox/window/letters.h"

#include <SDL.h>
#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>

namespace qs::sandbox {
namespace {

constexpr const char* kFont = "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf";
constexpr int kSmallest = 6;
constexpr int kLargest = 200;  // larger text is scaled up

int FontSizeFor(float size) { return std::clamp(static_cast<int>(std::lround(size)), kSmallest, kLargest); }

}  // namespace

Letters::Letters(SDL_Renderer& renderer) : _renderer(renderer), _isReady(TTF_Init() == 0) {}

Letters::~Letters() {
  // The fonts have to be closed while SDL_ttf still runs; as a member, the map would otherwise
  // outlive TTF_Quit.
  _fonts.clear();
  if (_isReady) TTF_Quit();
}

void Letters::Write(const Line& line) {
  // The negated comparisons also turn away NaN.
  if (line.Text.empty() || !(line.Size >= 1) || !(line.Width >= 1)) return;
  const int size = FontSizeFor(line.Size);
  Written& written = Find(line.Text, size);
  written.IsUsed = true;
  if (!written.Picture) return;

  // Makes up for the rounded and limited font size: size 300 uses the font at 200 and a scale of
  // 1.5.
  const float scale = line.Size / static_cast<float>(size);
  const SDL_FRect place{line.Start.X, line.Start.Y - static_cast<float>(written.Ascent) * scale, line.Width,
                        static_cast<float>(written.Height) * scale};
  SDL_SetTextureColorMod(written.Picture.get(), line.Tint.R, line.Tint.G, line.Tint.B);
  SDL_SetTextureAlphaMod(written.Picture.get(), line.Tint.A);
  // The pivot counts from the corner of the place, so this is the left end of the baseline.
  const SDL_FPoint start{0, line.Start.Y - place.y};
  SDL_RenderCopyExF(&_renderer, written.Picture.get(), nullptr, &place, line.Turn, &start, SDL_FLIP_NONE);
}

float Letters::WidthOf(const std::string& text, float size) {
  const int fontSize = FontSizeFor(size);
  int width = 0;
  if (_TTF_Font* font = FontOf(fontSize)) TTF_SizeUTF8(font, text.c_str(), &width, nullptr);
  return static_cast<float>(width) * size / static_cast<float>(fontSize);
}

void Letters::Sweep() {
  std::erase_if(_written, [](const auto& entry) { return !entry.second.IsUsed; });
  for (auto& [key, written] : _written) written.IsUsed = false;
}

Letters::Written& Letters::Find(const std::string& text, int size) {
  const auto [found, isNew] = _written.try_emplace({text, size});
  Written& written = found->second;
  // A failed line keeps its empty entry, so it is not rendered again while it stays in use.
  _TTF_Font* font = isNew ? FontOf(size) : nullptr;
  if (!font) return written;
  const SdlPointer<SDL_Surface> surface(TTF_RenderUTF8_Blended(font, text.c_str(), {255, 255, 255, 255}));
  if (!surface) return written;
  written.Picture.reset(SDL_CreateTextureFromSurface(&_renderer, surface.get()));
  written.Height = surface->h;
  written.Ascent = TTF_FontAscent(font);
  return written;
}

_TTF_Font* Letters::FontOf(int size) {
  auto& font = _fonts[size];
  if (!font && _isReady) {
    font.reset(TTF_OpenFont(kFont, size));
    if (font) TTF_SetFontHinting(font.get(), TTF_HINTING_LIGHT);  // full hinting thins some sizes
  }
  return font.get();
}

}  // namespace qs::sandbox
