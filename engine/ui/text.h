#pragma once

#include <limits>
#include <memory>
#include <optional>
#include <string>

#include "engine/assets/asset_field.h"
#include "engine/graphics/graphic.h"
#include "engine/scene/property.h"
#include "engine/ui/alignment.h"
#include "engine/ui/layout.h"
#include "engine/ui/text_layout.h"

namespace qs {

class Camera;

// The colours of each letter's corners.
class TextGradient : public DataAsset {
 public:
  Setting<Color> TopLeft{"TopLeft"};
  Setting<Color> TopRight{"TopRight"};
  Setting<Color> BottomLeft{"BottomLeft"};
  Setting<Color> BottomRight{"BottomRight"};
};

// Shows a text in its rectangle. Layout is lazy: it runs when the text is measured or drawn.
class Text : public Graphic, public ILayoutElement {
 public:
  static constexpr int kEveryLetter = std::numeric_limits<int>::max();

  Property<float> FontSize{"FontSize", 36, this, &Text::Change};
  // Uses the largest size from MinFontSize to MaxFontSize at which the text fits. Switching it off stores that size in
  // FontSize.
  Property<bool> AutoSize{"AutoSize", false, this, &Text::ChangeAutoSize};
  Property<float> MinFontSize{"MinFontSize", 18, this, &Text::Change};
  Property<float> MaxFontSize{"MaxFontSize", 72, this, &Text::Change};

  Property<Alignment> TextAlignment{"TextAlignment", Alignment::UpperLeft, this, &Text::Change};
  Property<float> LineSpacing{"LineSpacing", 0, this, &Text::Change};  // a fraction of the font size
  Property<bool> HasTags{"HasTags", true, this, &Text::Change};
  Property<bool> Wraps{"Wraps", true, this, &Text::Change};
  // Only this many characters from the start are drawn.
  Property<int> MaxVisibleCharacters{"MaxVisibleCharacters", kEveryLetter, this, &Text::MarkDirty};
  Setting<bool> UsesGradient{"UsesGradient"};

  const std::string& GetText() const { return _text; }
  void SetText(std::string text) { _text = std::move(text); }

  const std::shared_ptr<Font>& GetFont() const;
  void SetFont(std::shared_ptr<Font> font);
  const std::shared_ptr<TextGradient>& GetGradient() const { return _gradient; }
  void SetGradient(std::shared_ptr<TextGradient> gradient) { _gradient = std::move(gradient); }

  // The font size in use, after auto-sizing.
  float CurrentFontSize() const;
  // Counts letters, spaces and pictures, but not tags.
  int CharacterCount() const;
  // The preferred size of the text when it wraps at `width`.
  Vector2 PreferredSizeWithin(float width = std::numeric_limits<float>::infinity()) const;
  // The link at a screen point, as the camera sees it, or nullopt.
  std::optional<TextLink> FindLink(Vector2 screenPoint, const Camera* camera) const;

  void Draw(VertexBuffer& mesh) override;
  std::shared_ptr<Texture> MainTexture() const override;
  const std::shared_ptr<Material>& DefaultMaterial() const override;
  void Describe(DrawItem& item) const override;

  float MinSize(Axis) const override { return 0; }
  float PreferredSize(Axis axis) const override;

 private:
  // The text as it is currently laid out in the rectangle.
  struct Shown {
    RichText Text;
    TextLayout Layout;
    float FontSize = 0;
    Vector2 Room;
  };

  void Change();
  void ChangeAutoSize();
  const Shown& Laid() const;
  TextFormat FormatFor(const RichText& text, float size, float width) const;
  float FindSize(const RichText& text, Vector2 room) const;
  RichText ReadLetters() const { return HasTags ? RichText::Read(*_text) : RichText::Plain(*_text); }

  // The left end of a line's baseline, in the rectangle's space.
  Vector2 StartOf(const TextLayout::Line& line) const;
  Color ColorOf(const LetterStyle& style) const;
  std::shared_ptr<const Sprite> SpriteOf(const Letter& letter) const;

  Property<std::string> _text{"Text", "", this, &Text::Change};
  Asset<Font> _font{"Font", Presence::Optional};
  Asset<TextGradient> _gradient{"ColorGradient", Presence::Optional};

  mutable std::optional<Shown> _shown;
};

}  // namespace qs
