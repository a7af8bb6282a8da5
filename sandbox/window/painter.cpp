#include "sandbox/window/painter.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>
#include <optional>
#include <set>

#include "base/text.h"
#include "engine/engine.h"
#include "engine/graphics/render_texture.h"
#include "engine/ui/font.h"

namespace qs::sandbox {
namespace {

constexpr Color32 kBackground{24, 27, 38};
constexpr Color32 kPanel{33, 37, 52};
constexpr Color32 kBox{43, 48, 67};
constexpr Color32 kButton{58, 86, 150};
constexpr Color32 kBar{92, 176, 132};
constexpr Color32 kName{160, 170, 200};
constexpr Color32 kWords{240, 242, 250};

// Of the shaders that the window imitates.
constexpr std::string_view kPaletteTexture = "_Palette";
constexpr std::string_view kLuminanceTexture = "_LumTex";
constexpr std::string_view kColorMask = "_ColorMask";

// Such a material only marks pixels for others.
bool WritesNoColor(const Material& material) { return material.Has(kColorMask) && material.GetInt(kColorMask) == 0; }

Color32 Faded(Color32 color, float opacity) {
  color.A = static_cast<std::uint8_t>(color.A * opacity);
  return color;
}

// The width in the engine's layout, which can differ from the width in the system font.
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

// The rectangle that the vertices form, if they show a whole texture upright and without a tint.
std::optional<SDL_FRect> AreaOfWholePicture(const std::vector<SDL_Vertex>& vertices) {
  constexpr SDL_FPoint kCorners[] = {{0, 1}, {0, 0}, {1, 0}, {1, 1}};
  if (vertices.size() != std::size(kCorners)) return std::nullopt;
  const SDL_FPoint from = vertices[1].position, to = vertices[3].position;
  const SDL_FRect area{std::round(from.x), std::round(from.y), std::round(to.x - from.x), std::round(to.y - from.y)};
  const auto isCorner = [&](const SDL_Vertex& vertex, SDL_FPoint corner) {
    const auto [r, g, b, a] = vertex.color;
    return (r & g & b & a) == 255 && vertex.tex_coord.x == corner.x && vertex.tex_coord.y == corner.y &&
           std::abs(area.x + corner.x * area.w - vertex.position.x) <= 1 &&
           std::abs(area.y + corner.y * area.h - vertex.position.y) <= 1;
  };
  if (area.w <= 0 || area.h <= 0 || !std::ranges::equal(vertices, kCorners, isCorner)) return std::nullopt;
  return area;
}

SDL_Vertex Midpoint(const SDL_Vertex& a, const SDL_Vertex& b) {
  using std::midpoint;
  return {{midpoint(a.position.x, b.position.x), midpoint(a.position.y, b.position.y)},
          {midpoint(a.color.r, b.color.r), midpoint(a.color.g, b.color.g), midpoint(a.color.b, b.color.b),
           midpoint(a.color.a, b.color.a)},
          {midpoint(a.tex_coord.x, b.tex_coord.x), midpoint(a.tex_coord.y, b.tex_coord.y)}};
}

// SDL's software renderer multiplies a triangle's area, in quarter pixels, by a texel coordinate in 32 bits. If that
// overflows, it reads outside the texture and crashes. So large triangles are cut into smaller ones.
class SmallTriangles {
 public:
  SmallTriangles(const SDL_Rect& viewport, int textureSide)
      : _viewport(viewport), _maxArea(kMaxAreaTimesTextureSide / static_cast<float>(textureSide)) {}

  std::vector<SDL_Vertex> Vertices;  // three for each triangle

  void Add(const SDL_Vertex& a, const SDL_Vertex& b, const SDL_Vertex& c) {
    const auto [left, right] = std::minmax({a.position.x, b.position.x, c.position.x});
    const auto [top, bottom] = std::minmax({a.position.y, b.position.y, c.position.y});
    const float area = (right - left + 1) * (bottom - top + 1);
    if (!std::isfinite(area) || right < 0 || bottom < 0 || left > _viewport.w || top > _viewport.h) return;
    if (area <= _maxArea) {
      Vertices.insert(Vertices.end(), {a, b, c});
      return;
    }
    const SDL_Vertex ab = Midpoint(a, b), bc = Midpoint(b, c), ca = Midpoint(c, a);
    Add(a, ab, ca);
    Add(ab, b, bc);
    Add(ca, bc, c);
    Add(ab, bc, ca);
  }

 private:
  static constexpr float kMaxAreaTimesTextureSide = 1 << 28;  // half of what overflows

  const SDL_Rect _viewport;
  const float _maxArea;
};

}  // namespace

Painter::Painter(SDL_Renderer& renderer) : _renderer(renderer), _textures(renderer), _letters(renderer) {
  SDL_SetRenderDrawBlendMode(&renderer, SDL_BLENDMODE_BLEND);
}

void Painter::Paint(const std::vector<DrawPass>& passes) {
  int width = 0, height = 0;
  SDL_GetRendererOutputSize(&_renderer, &width, &height);
  _board = Board(passes, Vector2(static_cast<float>(width), static_cast<float>(height)),
                 [this](const std::string& text, float size) { return _letters.WidthOf(text, size); });
  SetColor(_renderer, kBackground);
  SDL_RenderClear(&_renderer);
  for (const DrawPass& pass : passes) {
    SDL_SetRenderTarget(&_renderer, pass.Target ? _textures.Target(pass.Target) : nullptr);
    _height = static_cast<float>(pass.Target ? pass.Target->Height() : height);
    Paint(pass);
  }
  SDL_SetRenderTarget(&_renderer, nullptr);
  _textures.Sweep();
  _letters.Sweep();
}

// A whole panel is painted in place of its first draw item.
void Painter::Paint(const DrawPass& pass) {
  if (pass.ClearMode == Camera::Clearing::Color) {
    SetColor(_renderer, pass.BackgroundColor);
    SDL_RenderClear(&_renderer);
  }
  std::set<const GameObject*> painted;
  for (const DrawItem& item : pass.Items) {
    if (const GameObject* root = pass.Target ? nullptr : Board::PanelOf(item)) {
      if (painted.insert(root).second) PaintPanel(*std::ranges::find(_board.Panels(), root, &Board::Panel::Root));
      continue;
    }
    SetClip(item);
    PaintMesh(item);
    PaintText(item);
    SDL_RenderSetClipRect(&_renderer, nullptr);
  }
}

void Painter::PaintMesh(const DrawItem& item) {
  if (item.Mesh.Triangles.empty() || WritesNoColor(*item.DrawnWith)) return;
  std::vector<SDL_Vertex> vertices;
  vertices.reserve(item.Mesh.Vertices.size());
  for (const Vertex& each : item.Mesh.Vertices) {
    vertices.push_back({{each.Position.X, _height - each.Position.Y},
                        {each.Tint.R, each.Tint.G, each.Tint.B, each.Tint.A},
                        {each.Uv0.X, 1 - each.Uv0.Y}});
  }
  const Material& material = *item.DrawnWith;
  const auto luminance = material.GetTexture(kLuminanceTexture);
  const auto& picture = luminance ? luminance : item.MainTexture;
  SDL_Texture* texture = _textures.Find({picture, item.AlphaTexture, material.GetTexture(kPaletteTexture),
                                         material.GetTexture("_CbTex"), material.GetTexture("_CrTex")});
  // A copy is faster than triangles, and keeps every pixel.
  if (const auto area = texture ? AreaOfWholePicture(vertices) : std::nullopt) {
    SDL_RenderCopyF(&_renderer, texture, nullptr, &*area);
    return;
  }
  SDL_Rect viewport;
  SDL_RenderGetViewport(&_renderer, &viewport);
  SmallTriangles small(viewport, std::max(picture->Width(), picture->Height()));
  const std::vector<int>& corners = item.Mesh.Triangles;
  for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
    small.Add(vertices.at(corners[i]), vertices.at(corners[i + 1]), vertices.at(corners[i + 2]));
  }
  if (small.Vertices.empty()) return;
  SDL_RenderGeometry(&_renderer, texture, small.Vertices.data(), static_cast<int>(small.Vertices.size()), nullptr, 0);
}

void Painter::PaintText(const DrawItem& item) {
  const Vector2 right = item.Corners[3] - item.Corners[0];
  const float turn = -std::atan2(right.Y, right.X) * 180 / std::numbers::pi_v<float>;
  for (const TextRun& run : item.Text) {
    _letters.Write({run.Letters, run.Size, {run.Start.X, _height - run.Start.Y}, WidthOf(run), run.Tint, turn});
  }
}

void Painter::PaintPanel(const Board::Panel& panel) {
  const Board::Sizes& sizes = _board.GetSizes();
  Fill(panel.Area, kPanel);
  _letters.Write({panel.Name, sizes.Text * 0.75f, panel.Area.Min() + Vector2(sizes.Gap, sizes.LineHeight()), 0, kName});
  for (const Board::Box& each : panel.Boxes) PaintBox(each);
}

void Painter::PaintBox(const Board::Box& box) {
  using Use = Board::Box::Use;
  const Board::Sizes& sizes = _board.GetSizes();
  const float opacity = box.Opacity;
  const float room = box.Area.Width - 2 * sizes.Gap;
  Fill(box.Area, Faded(box.Usage == Use::CanBeTapped ? kButton : kBox, opacity * box.Brightness));

  Vector2 start = box.Area.Min() + Vector2(sizes.Gap, sizes.Gap / 2 + sizes.Name);
  const auto write = [&](const std::string& text, float size, const Color32& color) {
    _letters.Write({text, size, start, std::min(_letters.WidthOf(text, size), room), Faded(color, opacity)});
  };
  write(box.Name, sizes.Name, kName);
  if (box.Fill) {
    Fill({start.X, start.Y + sizes.Gap, room, sizes.Text * 0.75f}, kBackground);
    Fill({start.X, start.Y + sizes.Gap, room * *box.Fill, sizes.Text * 0.75f}, kBar);
  }
  for (const std::string& line : box.Lines) {
    start.Y += sizes.LineHeight();
    write(line, sizes.Text, kWords);
  }
}

void Painter::Fill(const Rectangle& area, const Color32& color) {
  const SDL_FRect place{area.X, area.Y, area.Width, area.Height};
  SetColor(_renderer, color);
  SDL_RenderFillRectF(&_renderer, &place);
}

void Painter::SetClip(const DrawItem& item) {
  if (!item.Clip) return;
  const auto pixel = [](float value) { return static_cast<int>(std::lround(std::clamp(value, -32000.0f, 32000.0f))); };
  const SDL_Rect clip{pixel(item.Clip->X), pixel(_height - item.Clip->YMax()), pixel(item.Clip->Width),
                      pixel(item.Clip->Height)};
  SDL_RenderSetClipRect(&_renderer, &clip);
}

}  // namespace qs::sandbox
