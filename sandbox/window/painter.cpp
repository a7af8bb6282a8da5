#include "sandbox/window/painter.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "base/text.h"
#include "engine/assets/grown_place.h"
#include "engine/engine.h"
#include "engine/graphics/render_texture.h"
#include "engine/scene/game_object.h"
#include "engine/ui/font.h"

namespace qs::sandbox {
namespace {

constexpr Color32 kBackground{24, 27, 38};
constexpr Color32 kBoxEdge{96, 106, 138, 160};
constexpr Color32 kBoxName{150, 160, 190};
constexpr float kNameSize = 11;

// Whether it grew from its class, for want of a template.
bool IsGrown(const DrawItem& item) {
  for (const GameObject* each = &item.Source->Owner(); each; each = each->Parent()) {
    if (each->Get<GrownPlace>()) return true;
  }
  return false;
}

// As wide as the engine laid it out, whatever the machine's own letters measure.
float WidthOf(const TextRun& run) {
  const auto font = Engine::Current().Get<TextAssets>().FindFont(run.Font);
  const IFontMetrics& metrics = font ? *font->Metrics : *Font::BuiltIn()->Metrics;
  float width = 0;
  for (const char32_t letter : ToCodePoints(run.Letters)) width += metrics.Advance(letter, false);
  return width * run.Size;
}

void SetColor(SDL_Renderer& renderer, const Color32& color) {
  SDL_SetRenderDrawColor(&renderer, color.R, color.G, color.B, color.A);
}

}  // namespace

Painter::Painter(SDL_Renderer& renderer) : _renderer(renderer), _textures(renderer), _letters(renderer) {
  SDL_SetRenderDrawBlendMode(&renderer, SDL_BLENDMODE_BLEND);
}

void Painter::Paint(const std::vector<DrawPass>& passes) {
  SetColor(_renderer, kBackground);
  SDL_RenderClear(&_renderer);
  for (const DrawPass& pass : passes) {
    SDL_SetRenderTarget(&_renderer, pass.Target ? _textures.Target(pass.Target) : nullptr);
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(&_renderer, &width, &height);
    _height = static_cast<float>(pass.Target ? pass.Target->Height() : height);
    if (pass.ClearMode == Camera::Clearing::Color) {
      SetColor(_renderer, pass.BackgroundColor);
      SDL_RenderClear(&_renderer);
    }
    for (const DrawItem& item : pass.Items) Paint(item);
    SDL_RenderSetClipRect(&_renderer, nullptr);
  }
  SDL_SetRenderTarget(&_renderer, nullptr);
  _textures.Sweep();
  _letters.Sweep();
}

void Painter::Paint(const DrawItem& item) {
  SetClip(item);
  if (item.MainTexture == Texture::White() && IsGrown(item)) {
    PaintBox(item);
  } else {
    PaintMesh(item);
    for (const TextRun& run : item.Text) PaintText(run);
  }
}

void Painter::PaintMesh(const DrawItem& item) {
  if (item.Mesh.Triangles.empty()) return;
  std::vector<SDL_Vertex> vertices;
  vertices.reserve(item.Mesh.Vertices.size());
  for (const Vertex& each : item.Mesh.Vertices) {
    vertices.push_back({{each.Position.X, _height - each.Position.Y},
                        {each.Tint.R, each.Tint.G, each.Tint.B, each.Tint.A},
                        {each.Uv0.X, 1 - each.Uv0.Y}});
  }
  SDL_RenderGeometry(&_renderer, _textures.Find(item.MainTexture, item.AlphaTexture), vertices.data(),
                     static_cast<int>(vertices.size()), item.Mesh.Triangles.data(),
                     static_cast<int>(item.Mesh.Triangles.size()));
}

void Painter::PaintText(const TextRun& run) {
  _letters.Write({run.Letters, run.Size, {run.Start.X, _height - run.Start.Y}, WidthOf(run), run.Tint});
}

// An outline, the part's name on top, and below it all that it says, as small as it must be to fit.
void Painter::PaintBox(const DrawItem& item) {
  const Vector2 low = item.Corners[0], high = item.Corners[2];
  const SDL_FRect box{low.X + 1, _height - high.Y + 1, high.X - low.X - 2, high.Y - low.Y - 2};
  SetColor(_renderer, kBoxEdge);
  SDL_RenderDrawRectF(&_renderer, &box);
  constexpr float kMargin = 4;
  const float room = box.w - 2 * kMargin;
  const auto write = [&](const std::string& text, float size, float width, float base, const Color32& color) {
    const float fitting = std::min(size, size * room / std::max(width, 1.0f));
    _letters.Write({text, fitting, {box.x + kMargin, box.y + base}, std::min(width, room), color});
  };
  const std::string& name = item.Source->Owner().Name();
  write(name, kNameSize, WidthOf({name, "", kNameSize, {}, {}}), kNameSize + 2, kBoxName);
  float base = kNameSize + 4;
  for (const TextRun& run : item.Text) {
    base += std::min(run.Size, 20.0f);
    write(run.Letters, std::min(run.Size, 20.0f), WidthOf(run) * std::min(run.Size, 20.0f) / run.Size, base, run.Tint);
  }
}

void Painter::SetClip(const DrawItem& item) {
  if (!item.Clip) {
    SDL_RenderSetClipRect(&_renderer, nullptr);
    return;
  }
  const auto pixel = [](float value) { return static_cast<int>(std::lround(std::clamp(value, -32000.0f, 32000.0f))); };
  const SDL_Rect clip{pixel(item.Clip->X), pixel(_height - item.Clip->YMax()), pixel(item.Clip->Width),
                      pixel(item.Clip->Height)};
  SDL_RenderSetClipRect(&_renderer, &clip);
}

}  // namespace qs::sandbox
