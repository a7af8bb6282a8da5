/*
 * Lays out a text in its rectangle on demand and passes the result on for drawing: letters as runs
 * of one style, inline pictures as mesh patches. A change that affects the layout empties
 * `_shown`; the next call of Laid() reads the letters, settles the font size, sets the lines and
 * stores it all there. Drawing and link lookup read that one result, so they agree on where a
 * letter stands. Preferred sizes are measured apart from it and leave it untouched.
 */
#include "engine/ui/text.h"

#include <algorithm>

#include "base/text.h"
#include "engine/engine.h"
#include "engine/graphics/camera.h"
#include "engine/graphics/draw_list.h"
#include "engine/ui/image_mesh.h"

namespace qs {

template class KnownComponent<Text>;
template class KnownData<TextGradient>;

namespace {

constexpr float kSizeStep = 0.05f;

float Mean(float a, float b, float c, float d) { return (a + b + c + d) / 4; }

TextAssets& KnownAssets() { return Engine::Current().Get<TextAssets>(); }

}  // namespace

void Text::Change() {
  _shown.reset();
  MarkDirty();
  MarkForLayout(Owner());
}

void Text::ChangeAutoSize() {
  // AutoSize is already off here, so CurrentFontSize() would return the old FontSize; the size has
  // to be searched for again.
  if (!AutoSize) FontSize.Edit() = FindSize(ReadLetters(), Rect().Size());
  Change();
}

const std::shared_ptr<Font>& Text::GetFont() const { return _font ? _font.Get() : Font::BuiltIn(); }

void Text::SetFont(std::shared_ptr<Font> font) {
  _font = std::move(font);
  Change();
}

TextFormat Text::FormatFor(const RichText& text, float size, float width) const {
  TextFormat format{{}, size, LineSpacing};
  if (Wraps && width > 0) format.Width = width;
  for (const LetterStyle& style : text.Styles) {
    const auto named = style.Font.empty() ? nullptr : KnownAssets().FindFont(style.Font);
    // There is one entry for each style, in the same order, because the typesetter picks a
    // letter's font by its style index. A font name that isn't found falls back to the text's own
    // font.
    format.Fonts.push_back(named ? named : GetFont());
  }
  return format;
}

// Halves the range between the bounds until they are kSizeStep apart. From 18 to 40 it tries 29,
// then goes on with 29 to 40 if that fits, or with 18 to 29 if not; nine halvings are enough for
// this gap of 22. The lower bound itself is not tested, so a text too long even for MinFontSize
// gets that size and overflows.
float Text::FindSize(const RichText& text, Vector2 room) const {
  const auto fits = [&](float size) {
    const TextLayout layout = TextLayout::Of(text, FormatFor(text, size, room.X));
    // A size that splits a word counts as too large, so a long word shrinks the text before it is
    // broken.
    return !layout.BreaksWords && layout.Size.X <= room.X + 0.001f && layout.Size.Y <= room.Y + 0.001f;
  };
  float low = std::max(kSizeStep, *MinFontSize);
  float high = std::max(low, std::min(*MaxFontSize, room.Y));  // no line is taller than the rectangle
  if (fits(high)) return high;
  while (high - low > kSizeStep) {
    const float middle = (low + high) / 2;
    (fits(middle) ? low : high) = middle;
  }
  return low;
}

const Text::Shown& Text::Laid() const {
  const Vector2 room = Rect().Size();
  // Comparing the room catches a resized rectangle without a call to Change(). Callers hold
  // references into `_shown` while StartOf and SpriteOf call this again, so nothing may change the
  // text in between.
  if (_shown && _shown->Room == room) return *_shown;
  Shown shown{ReadLetters(), {}, FontSize, room};
  if (AutoSize) shown.FontSize = FindSize(shown.Text, room);
  shown.Layout = TextLayout::Of(shown.Text, FormatFor(shown.Text, shown.FontSize, room.X));
  return _shown.emplace(std::move(shown));
}

float Text::CurrentFontSize() const { return AutoSize ? Laid().FontSize : *FontSize; }

int Text::CharacterCount() const { return static_cast<int>(Laid().Text.Letters.size()); }

Vector2 Text::PreferredSizeWithin(float width) const {
  const RichText text = ReadLetters();
  // Auto-sized text is measured at its largest size, so the answer does not depend on the size
  // found for the current rectangle.
  return TextLayout::Of(text, FormatFor(text, AutoSize ? *MaxFontSize : *FontSize, width)).Size;
}

float Text::PreferredSize(Axis axis) const {
  if (axis == Axis::Horizontal) return PreferredSizeWithin().X;
  return PreferredSizeWithin(Rect().Size().X).Y;
}

// The layout measures down from the top, the rectangle's space upwards. With YMax 50, a height of
// 100, a text 40 high and a share of 0.5, `above` is 30, and a baseline at 32 lands at 50 - 30 -
// 32 = -12.
Vector2 Text::StartOf(const TextLayout::Line& line) const {
  const Rectangle area = Rect().LocalRectangle();
  const float left = area.X + (area.Width - line.Width) * ShareBefore(TextAlignment, Axis::Horizontal);
  const float above = (area.Height - Laid().Layout.Size.Y) * ShareBefore(TextAlignment, Axis::Vertical);
  return {left, area.YMax() - above - line.Base};
}

// A run of letters has one colour, so a gradient is drawn as its average.
Color Text::ColorOf(const LetterStyle& style) const {
  Color color = Tint;
  if (UsesGradient && _gradient) {
    const Color &a = _gradient->TopLeft, &b = _gradient->TopRight, &c = _gradient->BottomLeft,
                &d = _gradient->BottomRight;
    color = {color.R * Mean(a.R, b.R, c.R, d.R), color.G * Mean(a.G, b.G, c.G, d.G), color.B * Mean(a.B, b.B, c.B, d.B),
             color.A * Mean(a.A, b.A, c.A, d.A)};
  }
  // A style's colour replaces the tint and gradient, but the alphas multiply: a tint alpha of 0.5,
  // a style alpha of 0.8 and an opacity of 0.5 give 0.2.
  if (style.Tint) color = style.Tint->WithAlpha(style.Tint->A * color.A);
  if (style.Opacity) color.A *= *style.Opacity;
  return color;
}

void Text::Describe(DrawItem& item) const {
  const auto& [text, layout, size, room] = Laid();
  for (const TextLayout::Line& line : layout.Lines) {
    const Vector2 start = StartOf(line);
    const int end = std::min(line.First + line.Count, *MaxVisibleCharacters);
    for (int i = line.First; i < end;) {
      const Letter& first = text.Letters[static_cast<std::size_t>(i)];
      const LetterStyle& style = text.Styles[static_cast<std::size_t>(first.Style)];
      const TextLayout::Place& place = layout.Letters[static_cast<std::size_t>(i)];
      // The layout gives these letters widths that differ from the font's own advances, so each is
      // placed by itself instead of inside a longer run.
      const bool standsAlone = first.Sprite >= 0 || style.FixedAdvance || !(style.ExtraSpace == TextLength());
      std::u32string letters;
      do {
        letters += text.Letters[static_cast<std::size_t>(i++)].Code;
      } while (!standsAlone && i < end && text.Letters[static_cast<std::size_t>(i)].Style == first.Style &&
               text.Letters[static_cast<std::size_t>(i)].Sprite < 0);
      while (!letters.empty() && letters.back() == '\n') letters.pop_back();
      if (letters.empty() || first.Sprite >= 0) continue;
      const std::string& font = style.Font.empty() ? GetFont()->Name : style.Font;
      item.Text.push_back({ToUtf8(letters), font, place.Size, start + Vector2{place.Left, 0}, ColorOf(style)});
    }
  }
}

std::shared_ptr<const Sprite> Text::SpriteOf(const Letter& letter) const {
  if (letter.Sprite < 0) return nullptr;
  const SpriteTag& tag = Laid().Text.Sprites[static_cast<std::size_t>(letter.Sprite)];
  const auto sprites = KnownAssets().FindSprites(tag.Set);
  if (!sprites) return nullptr;
  // A name takes precedence over an index, and a negative index counts as 0.
  return tag.Name.empty() ? sprites->At(std::max(0, tag.Index)) : sprites->Find(tag.Name);
}

// Draws the inline pictures. All of them use the texture of the first.
void Text::Draw(VertexBuffer& mesh) {
  const auto& [text, layout, size, room] = Laid();
  for (const TextLayout::Line& line : layout.Lines) {
    for (int i = line.First; i < std::min(line.First + line.Count, *MaxVisibleCharacters); ++i) {
      const auto sprite = SpriteOf(text.Letters[static_cast<std::size_t>(i)]);
      if (!sprite) continue;
      const TextLayout::Place& place = layout.Letters[static_cast<std::size_t>(i)];
      const Vector2 corner = StartOf(line) + Vector2{place.Left, -0.1f * place.Size};
      AddPatch(mesh, {corner.X, corner.Y, place.Width, place.Size}, sprite->OuterUv(), Color().WithAlpha(Tint->A));
    }
  }
}

const std::shared_ptr<Material>& Text::DefaultMaterial() const {
  return GetFont()->DefaultMaterial ? GetFont()->DefaultMaterial : Graphic::DefaultMaterial();
}

std::shared_ptr<Texture> Text::MainTexture() const {
  for (const Letter& each : Laid().Text.Letters) {
    if (const auto sprite = SpriteOf(each)) return sprite->From;
  }
  return nullptr;
}

std::optional<TextLink> Text::FindLink(Vector2 screenPoint, const Camera* camera) const {
  const auto point = ScreenToLocal(camera, screenPoint, Rect());
  if (!point) return {};
  const auto& [text, layout, size, room] = Laid();
  for (const TextLayout::Line& line : layout.Lines) {
    const Vector2 start = StartOf(line);
    // Goes back from the baseline to the line's top edge. Gaps made by LineSpacing belong to no
    // line, and a point on the border of two letters belongs to the right one.
    const float top = start.Y + line.Base - line.Top;
    if (point->Y > top || point->Y < top - line.Height) continue;
    for (int i = line.First; i < line.First + line.Count; ++i) {
      const TextLayout::Place& place = layout.Letters[static_cast<std::size_t>(i)];
      const float left = start.X + place.Left;
      if (point->X < left || point->X >= left + place.Width) continue;
      const int link = text.Styles[static_cast<std::size_t>(text.Letters[static_cast<std::size_t>(i)].Style)].Link;
      if (link >= 0) return text.Links[static_cast<std::size_t>(link)];
    }
  }
  return {};
}

}  // namespace qs
