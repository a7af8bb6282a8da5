/*
 * Turns the engine's draw passes into SDL calls. Paint rebuilds the board from all passes, then
 * goes through them in order: items of a panel are replaced by plain boxes, and other items are
 * drawn as mesh, text and caret within their own clip. A mesh takes the quickest way that fits,
 * which is a fill or a copy if it consists of upright rectangles, and small triangles otherwise.
 * _height has to match the current render target, because the code for meshes, text, carets and
 * clips flips Y with it. PaintQuestion draws over a finished frame and uses the text size of its
 * board.
 */
#include "sandbox/window/painter.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <numbers>
#include <numeric>
#include <optional>
#include <set>
#include <span>
#include <vector>

#include "base/text.h"
#include "engine/engine.h"
#include "engine/graphics/render_texture.h"
#include "engine/input/input_system.h"
#include "engine/ui/font.h"
#include "engine/ui/input_field.h"

namespace qs::sandbox {
namespace {

constexpr Color32 kBackground{18, 15, 33};
constexpr Color32 kPanel{33, 37, 52};
constexpr Color32 kBox{43, 48, 67};
constexpr Color32 kButton{58, 86, 150};
constexpr Color32 kBar{92, 176, 132};
constexpr Color32 kName{160, 170, 200};
constexpr Color32 kWords{240, 242, 250};
constexpr Color32 kShade{0, 0, 0, 170};

// The colours of the phone's questions, which are not part of the client and look different.
constexpr Color32 kCard{250, 250, 252};
constexpr Color32 kCardWords{40, 42, 50};
constexpr Color32 kFirstAnswer{28, 126, 84};
constexpr Color32 kOtherAnswer{226, 228, 234};

// Of the shaders that the window imitates.
constexpr std::string_view kPaletteTexture = "_Palette";
constexpr std::string_view kLuminanceTexture = "_LumTex";
constexpr std::string_view kColorMask = "_ColorMask";
constexpr std::string_view kMultiplyShader = "Multiply";  // darkens what lies below, where it is dark itself

// Such a material only marks pixels for others.
bool WritesNoColor(const Material& material) { return material.Has(kColorMask) && material.GetInt(kColorMask) == 0; }

Color32 Faded(Color32 color, float opacity) {
  color.A = static_cast<std::uint8_t>(color.A * opacity);
  return color;
}

// The width in the engine's layout, which can differ from the width in the system font.
float WidthOf(const TextRun& run) {
  // A run whose font is not found is measured with the built-in one, so it still gets a width.
  const auto font = Engine::Current().Get<TextAssets>().FindFont(run.Font);
  const IFontMetrics& metrics = font ? *font->Metrics : *Font::BuiltIn()->Metrics;
  float width = 0;
  for (const char32_t letter : ToCodePoints(run.Letters)) width += metrics.Advance(letter, false);
  return width * run.Size * run.Stretch;
}

void SetColor(SDL_Renderer& renderer, const Color32& color) {
  SDL_SetRenderDrawColor(&renderer, color.R, color.G, color.B, color.A);
}

// A part of a texture that is shown upright and in one tint.
struct Patch {
  SDL_Rect Source{};
  SDL_FRect Area{};
  Color32 Tint;
};

// The corners are in the order of VertexBuffer::AddQuad. Patches that touch each other still do so in whole pixels.
std::optional<Patch> ReadPatch(std::span<const SDL_Vertex, 4> corners, Vector2 textureSize) {
  // In an accepted patch, corner 1 is the upper left and corner 3 the lower right, since Y already
  // points down here. Corners 0 and 1 share the left column, corners 0 and 3 the lower row.
  const SDL_Vertex &from = corners[1], &to = corners[3];
  for (std::size_t i = 0; i < corners.size(); ++i) {
    const SDL_Vertex &column = i < 2 ? from : to, &row = i % 3 == 0 ? to : from;
    const auto& [position, color, uv] = corners[i];
    // Positions may be off by a hundredth of a pixel, but texture coordinates and colours have to
    // match exactly. A turned quad or one with a colour gradient fails here and is drawn as
    // triangles.
    if (std::abs(position.x - column.position.x) > 0.01f || std::abs(position.y - row.position.y) > 0.01f ||
        uv.x != column.tex_coord.x || uv.y != row.tex_coord.y || std::memcmp(&color, &from.color, sizeof(color)) != 0) {
      return std::nullopt;
    }
  }
  const Vector2 first = Vector2{from.tex_coord.x, from.tex_coord.y} * textureSize;
  const Vector2 last = Vector2{to.tex_coord.x, to.tex_coord.y} * textureSize;
  // SDL_Rect holds whole texels, so a part that begins or ends within a texel can't be copied
  // exactly.
  for (const float each : {first.X, first.Y, last.X, last.Y}) {
    if (std::abs(each - std::round(each)) > 0.01f) return std::nullopt;
  }
  const auto whole = [](float value) { return static_cast<int>(std::lround(value)); };
  // Rounds the edges and takes the size from their difference. With edges at 10.4, 20.6 and 30.5,
  // the first patch covers 10 to 21 and the second 21 to 31. Rounding the first width of 10.2 by
  // itself would end that patch at 20 and leave a gap.
  const auto pixel = [](float value) { return std::floor(value + 0.5f); };
  const Patch patch{{whole(first.X), whole(first.Y), whole(last.X - first.X), whole(last.Y - first.Y)},
                    {pixel(from.position.x), pixel(from.position.y), pixel(to.position.x) - pixel(from.position.x),
                     pixel(to.position.y) - pixel(from.position.y)},
                    Color32(from.color.r, from.color.g, from.color.b, from.color.a)};
  const auto [x, y, width, height] = patch.Source;
  // A mirrored part has a negative width or height, and a repeated one reaches beyond the texture.
  // Both are left to the triangles.
  const bool isInTexture = x >= 0 && y >= 0 && width > 0 && height > 0 && x + width <= whole(textureSize.X) &&
                           y + height <= whole(textureSize.Y);
  if (!isInTexture || patch.Area.w < 0 || patch.Area.h < 0) return std::nullopt;
  return patch;
}

// Returns nothing unless the whole mesh consists of patches.
std::vector<Patch> ReadPatches(const std::vector<SDL_Vertex>& vertices, const std::vector<int>& triangles,
                               Vector2 textureSize) {
  // The order in which a quad's corners form two triangles. The second quad of a mesh has to read
  // 4, 5, 6, 6, 7, 4, so the corners of a patch can be taken straight from the vertices, without
  // the indices.
  constexpr int kQuad[] = {0, 1, 2, 2, 3, 0};
  if (vertices.size() % 4 != 0 || triangles.size() != vertices.size() / 4 * std::size(kQuad)) return {};
  std::vector<Patch> patches;
  for (std::size_t first = 0; first < vertices.size(); first += 4) {
    for (std::size_t i = 0; i < std::size(kQuad); ++i) {
      if (triangles[first / 4 * std::size(kQuad) + i] != static_cast<int>(first) + kQuad[i]) return {};
    }
    const auto patch = ReadPatch(std::span<const SDL_Vertex, 4>(&vertices[first], 4), textureSize);
    // One quad that doesn't fit rejects the whole mesh, so a mesh is never drawn partly as patches
    // and partly as triangles.
    if (!patch) return {};
    patches.push_back(*patch);
  }
  return patches;
}

// Halves position, colour and texture coordinate alike, so the pieces of a cut triangle show what
// the whole one would. std::midpoint can't overflow the colour bytes.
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
  // The limit shrinks as the texture grows: a longer side of 2048 allows 131072 pixels for a
  // triangle's bounding box. The side must be above zero.
  SmallTriangles(const SDL_Rect& viewport, int textureSide)
      : _viewport(viewport), _maxArea(kMaxAreaTimesTextureSide / static_cast<float>(textureSide)) {}

  std::vector<SDL_Vertex> Vertices;  // three for each triangle

  void Add(const SDL_Vertex& a, const SDL_Vertex& b, const SDL_Vertex& c) {
    const auto [left, right] = std::minmax({a.position.x, b.position.x, c.position.x});
    const auto [top, bottom] = std::minmax({a.position.y, b.position.y, c.position.y});
    // This is the area of the bounding box, with one pixel added to each side. At a limit of
    // 131072, a box of 599 by 399 counts as 240000 and is cut; its quarters count as 300.5 by
    // 200.5, about 60250, and are kept.
    const float area = (right - left + 1) * (bottom - top + 1);
    // An area that is infinite or NaN would never pass the test below, and the cutting would not
    // end. Dropping pieces outside the viewport at each level also keeps a huge triangle from
    // being cut up where nobody sees it.
    if (!std::isfinite(area) || right < 0 || bottom < 0 || left > _viewport.w || top > _viewport.h) return;
    if (area <= _maxArea) {
      Vertices.insert(Vertices.end(), {a, b, c});
      return;
    }
    // The three corner pieces and the middle one each have half the width and height of the whole,
    // and together cover it without overlap.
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

Painter::Painter(SDL_Renderer& renderer) : _renderer(renderer), _textures(renderer), _letters(renderer) {}

void Painter::Paint(const std::vector<DrawPass>& passes) {
  const Vector2 size = OutputSize();
  // The old board goes into the making of the new one, which is complete before the assignment
  // replaces the old. Text is measured by the same Letters that later draw it.
  _board = Board(
      passes, size, [this](const std::string& text, float size) { return _letters.WidthOf(text, size); }, &_board);
  SetColor(_renderer, kBackground);
  // This clears the current target, which is the window because the end of the previous Paint
  // switched back to it.
  SDL_RenderClear(&_renderer);
  for (const DrawPass& pass : passes) {
    SDL_SetRenderTarget(&_renderer, pass.Target ? _textures.Target(pass.Target) : nullptr);
    // A camera's texture can have another height than the window, so the flip of Y changes with
    // each pass.
    _height = pass.Target ? static_cast<float>(pass.Target->Height()) : size.Y;
    Paint(pass);
  }
  SDL_SetRenderTarget(&_renderer, nullptr);
  // Both sweeps wait until all passes are done, because a line used by one pass may not be marked
  // yet while another is painted. The lines of a question are written after this, and their marks
  // last until the sweep of the next frame.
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
      // The insertion succeeds for the first item of a panel and fails for the rest, which are
      // skipped. The result of the search is used unchecked, so the board has to contain this
      // root; it was built from the same passes.
      if (painted.insert(root).second) PaintPanel(*std::ranges::find(_board.Panels(), root, &Board::Panel::Root));
      continue;
    }
    SetClip(item);
    PaintMesh(item);
    PaintText(item);
    PaintCaret(item);
    // SetClip does nothing for an item without a clip, so a clip left here would also cut the next
    // item.
    SDL_RenderSetClipRect(&_renderer, nullptr);
  }
}

void Painter::PaintMesh(const DrawItem& item) {
  if (item.Mesh.Triangles.empty() || WritesNoColor(*item.DrawnWith)) return;
  std::vector<SDL_Vertex> vertices;
  vertices.reserve(item.Mesh.Vertices.size());
  for (const Vertex& each : item.Mesh.Vertices) {
    // Flips both the position and the texture coordinate: in a target 600 high, Y 100 becomes 500,
    // and a V of 0.25 becomes 0.75.
    vertices.push_back({{each.Position.X, _height - each.Position.Y},
                        {each.Tint.R, each.Tint.G, each.Tint.B, each.Tint.A},
                        {each.Uv0.X, 1 - each.Uv0.Y}});
  }
  const Material& material = *item.DrawnWith;
  const auto luminance = material.GetTexture(kLuminanceTexture);
  // The luminance of a video takes the place of the main texture, also for the size that the
  // patches are measured against.
  const auto& picture = luminance ? luminance : item.MainTexture;
  SDL_Texture* texture = _textures.Find({picture, item.AlphaTexture, material.GetTexture(kPaletteTexture),
                                         material.GetTexture("_CbTex"), material.GetTexture("_CrTex")});
  if (texture) {
    SDL_SetTextureBlendMode(texture, material.Shader == kMultiplyShader ? SDL_BLENDMODE_MOD : SDL_BLENDMODE_BLEND);
  }
  // Without a GPU, filling and copying are many times faster than triangles. A copy also keeps every pixel, and smooths
  // those that it scales.
  const Vector2 size(static_cast<float>(picture->Width()), static_cast<float>(picture->Height()));
  // Without a texture there are no patches either, and the triangles below are filled with the
  // colours of their vertices.
  const auto patches = texture ? ReadPatches(vertices, item.Mesh.Triangles, size) : std::vector<Patch>();
  for (const auto& [source, area, tint] : patches) {
    if (picture == Texture::White()) {
      Fill({area.x, area.y, area.w, area.h}, tint);
      continue;
    }
    SDL_SetTextureColorMod(texture, tint.R, tint.G, tint.B);
    SDL_SetTextureAlphaMod(texture, tint.A);
    SDL_RenderCopyF(&_renderer, texture, &source, &area);
  }
  if (!patches.empty()) {
    // The tint stays on the texture, which later items may share, so it goes back to neutral.
    SDL_SetTextureColorMod(texture, 255, 255, 255);
    SDL_SetTextureAlphaMod(texture, 255);
    return;
  }
  SDL_Rect viewport;
  SDL_RenderGetViewport(&_renderer, &viewport);
  SmallTriangles small(viewport, std::max(picture->Width(), picture->Height()));
  const std::vector<int>& corners = item.Mesh.Triangles;
  for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
    // Indices that don't make up a full triangle at the end are ignored, while one outside the
    // vertices makes at() throw.
    small.Add(vertices.at(corners[i]), vertices.at(corners[i + 1]), vertices.at(corners[i + 2]));
  }
  if (small.Vertices.empty()) return;
  SDL_RenderGeometry(&_renderer, texture, small.Vertices.data(), static_cast<int>(small.Vertices.size()), nullptr, 0);
}

void Painter::PaintText(const DrawItem& item) {
  // The lower edge of the item gives the direction of its text. The angle is negated because the
  // engine counts counterclockwise and SDL clockwise: an edge that points straight up has 90
  // degrees and gives a turn of -90.
  const Vector2 right = item.Corners[3] - item.Corners[0];
  const float turn = -std::atan2(right.Y, right.X) * 180 / std::numbers::pi_v<float>;
  for (const TextRun& run : item.Text) {
    _letters.Write({run.Letters, run.Size, {run.Start.X, _height - run.Start.Y}, WidthOf(run), run.Tint, turn});
  }
}

// Shows where a physical keyboard writes.
void Painter::PaintCaret(const DrawItem& item) {
  const GameObject* selected = Engine::Current().Get<InputSystem>().Selected();
  const auto* field = selected ? selected->Get<InputField>() : nullptr;
  if (item.Text.empty() || !field || !field->IsFocused() || field->TextComponent.Get() != item.Source.Get()) return;
  TextRun before = item.Text.front();
  // Cuts by code points rather than bytes, so a letter of several bytes before the caret counts
  // once. The shortened run is then measured like any other to find where the caret stands.
  before.Letters = ToUtf8(ToCodePoints(before.Letters).substr(0, field->Caret()));
  const float size = before.Size;
  // At size 40, the caret is 2.8 pixels wide and 44 high, from 34 above the baseline to 10 below
  // it. Small text still gets a width of 2.
  Fill({before.Start.X + WidthOf(before), _height - before.Start.Y - 0.85f * size, std::max(2.0f, 0.07f * size),
        1.1f * size},
       before.Tint);
}

void Painter::PaintPanel(const Board::Panel& panel) {
  const Board::Sizes& sizes = _board.GetSizes();
  const Rectangle& area = panel.Area;
  const float opacity = panel.Opacity();
  if (panel.CoversScreen) Dim(opacity);
  Fill(area, Faded(kPanel, opacity));
  const SDL_Rect clip{static_cast<int>(area.X), static_cast<int>(area.Y), static_cast<int>(area.Width),
                      static_cast<int>(area.Height)};
  // Set after the panel's own background and before its contents, so boxes that are scrolled
  // partly out don't spill over the edge. The name scrolls along with them.
  SDL_RenderSetClipRect(&_renderer, &clip);
  Write(panel.Name, sizes.Name, {area.X, area.Y + sizes.Gap - panel.Scrolled, area.Width, sizes.Name},
        Faded(kName, opacity));
  for (const Board::Box& each : panel.Boxes) {
    if (each.Area.YMax() > area.Y && each.Area.Y < area.YMax()) PaintBox(each);
  }
  if (panel.Height > area.Height) {
    // The bar is to the area what the area is to the contents. With an area of 300 and contents of
    // 1200, the share is 0.25 and the bar 75 high; scrolled by 900, it starts at 225 and ends
    // exactly at the lower edge.
    const float share = area.Height / panel.Height, width = sizes.Gap / 2;
    Fill({area.XMax() - width, area.Y + panel.Scrolled * share, width, area.Height * share}, Faded(kName, opacity));
  }
  SDL_RenderSetClipRect(&_renderer, nullptr);
}

void Painter::PaintBox(const Board::Box& box) {
  using Use = Board::Box::Use;
  const Board::Sizes& sizes = _board.GetSizes();
  const auto fill = [&](Rectangle area, const Color32& color) {
    // Brightness goes into the alpha of the fills alone, so the text of a dimmed box stays as
    // readable as before.
    Fill(area, Faded(color, box.Opacity * box.Brightness));
  };
  // A box with a fill is a progress bar and shows neither name nor lines.
  if (box.Fill) {
    fill(box.Area, kBackground);
    fill({box.Area.X, box.Area.Y, box.Area.Width * Clamp01(*box.Fill), box.Area.Height}, kBar);
    return;
  }
  // A box that merely shows lines gets no background; one without lines does, so that its place
  // can be seen.
  if (box.Usage != Use::Shows || box.Lines.empty()) fill(box.Area, box.Usage == Use::CanBeTapped ? kButton : kBox);
  Rectangle line{box.Area.X, box.Area.Y + sizes.Gap / 2, box.Area.Width, sizes.LineHeight()};
  // The name stands in where there is no text, in the smaller row that suits its size.
  if (box.Lines.empty()) {
    line.Height = sizes.Name;
    Write(box.Name, sizes.Name, line, Faded(kName, box.Opacity));
  }
  for (const std::string& each : box.Lines) {
    Write(each, sizes.Text, line, Faded(kWords, box.Opacity));
    line.Y += line.Height;
  }
}

std::vector<Rectangle> Painter::PaintQuestion(const std::string& question, const std::vector<std::string>& answers) {
  const Vector2 size = OutputSize();
  // The text size comes from the board, so a frame has to be painted before the first question.
  const float text = _board.GetSizes().Text, gap = text;
  const std::vector<std::string> lines = Split(question, '\n');
  const auto rows = static_cast<float>(lines.size()), count = static_cast<float>(answers.size());
  // With a text size of 20, two lines and two answers, this is 40 + 64 + 120 = 224. The lines end
  // at 84, the answers lie at 94 to 142 and 154 to 202, and 22 remain below.
  Rectangle card{0, 0, 20 * text, 2 * gap + rows * 1.6f * text + count * 3 * text};
  // Widens the card for a long line, with two gaps on either side. Answers don't widen it; Write
  // squeezes them into their buttons.
  for (const std::string& each : lines) card.Width = std::max(card.Width, _letters.WidthOf(each, text) + 4 * gap);
  card.Width = std::min(card.Width, size.X);
  card.X = std::round((size.X - card.Width) / 2);
  card.Y = std::round((size.Y - card.Height) / 2);

  Dim(1);
  Fill(card, kCard);
  Rectangle line{card.X, card.Y + gap, card.Width, 1.6f * text};
  for (const std::string& each : lines) {
    Write(each, text, line, kCardWords);
    line.Y += line.Height;
  }
  std::vector<Rectangle> areas;
  for (const std::string& each : answers) {
    const bool isFirst = areas.empty();
    // The areas keep the order of the answers, so an index into one is valid for the other.
    areas.push_back({card.X + 2 * gap, line.Y + 0.5f * text, card.Width - 4 * gap, 2.4f * text});
    Fill(areas.back(), isFirst ? kFirstAnswer : kOtherAnswer);
    Write(each, text, areas.back(), isFirst ? kCard : kCardWords);
    line.Y += 3 * text;
  }
  return areas;
}

// Centres the text. A longer one is squeezed into the area.
void Painter::Write(const std::string& text, float size, const Rectangle& area, const Color32& color) {
  constexpr float kBaseline = 0.36f;  // below the middle, in letter heights
  const float width = std::min(_letters.WidthOf(text, size), area.Width);
  // Y points down here, so adding moves the baseline below the middle: by 7.2 pixels at size 20,
  // which puts the letters about in the centre.
  _letters.Write({text, size, area.Center() + Vector2(-width / 2, size * kBaseline), width, color});
}

void Painter::Dim(float opacity) {
  const Vector2 size = OutputSize();
  Fill({0, 0, size.X, size.Y}, Faded(kShade, opacity));
}

Vector2 Painter::OutputSize() const {
  int width = 0, height = 0;
  SDL_GetRendererOutputSize(&_renderer, &width, &height);
  return {static_cast<float>(width), static_cast<float>(height)};
}

void Painter::Fill(const Rectangle& area, const Color32& color) {
  const SDL_FRect place{area.X, area.Y, area.Width, area.Height};
  SetColor(_renderer, color);
  // The mode stays on the renderer, so it is set for each fill. An opaque colour looks the same
  // without blending and is cheaper to fill.
  SDL_SetRenderDrawBlendMode(&_renderer, color.A == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
  SDL_RenderFillRectF(&_renderer, &place);
}

void Painter::SetClip(const DrawItem& item) {
  if (!item.Clip) return;
  // The limits keep a huge clip within the range of an int, and so do the sums that are formed
  // from its position and size.
  const auto pixel = [](float value) { return static_cast<int>(std::lround(std::clamp(value, -32000.0f, 32000.0f))); };
  // The upper edge in the engine becomes the rectangle's Y: in a target 600 high, a clip at Y 100
  // with height 50 starts at 450.
  const SDL_Rect clip{pixel(item.Clip->X), pixel(_height - item.Clip->YMax()), pixel(item.Clip->Width),
                      pixel(item.Clip->Height)};
  SDL_RenderSetClipRect(&_renderer, &clip);
}

}  // namespace qs::sandbox
