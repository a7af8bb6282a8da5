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

// Shows a text in its rectangle. It is laid out when somebody asks for the result, or sees it.
class Text : public Graphic, public ILayoutElement {
 public:
  static constexpr int kEveryLetter = std::numeric_limits<int>::max();

  Property<float> FontSize{"FontSize", 36, this, &Text::Change};
  // Shows the text at the largest size between these two at which it fits. When it is switched off, the size found
  // becomes the text's own.
  Property<bool> AutoSize{"AutoSize", false, this, &Text::ChangeAutoSize};
  Property<float> MinFontSize{"MinFontSize", 18, this, &Text::Change};
  Property<float> MaxFontSize{"MaxFontSize", 72, this, &Text::Change};

  Property<Alignment> TextAlignment{"TextAlignment", Alignment::UpperLeft, this, &Text::Change};
  Property<float> LineSpacing{"LineSpacing", 0, this, &Text::Change};  // in shares of the size
  Property<bool> HasTags{"HasTags", true, this, &Text::Change};
  Property<bool> Wraps{"Wraps", true, this, &Text::Change};
  // Only so many from the beginning are seen.
  Property<int> MaxVisibleCharacters{"MaxVisibleCharacters", kEveryLetter, this, &Text::MarkDirty};
  Setting<bool> UsesGradient{"UsesGradient"};

  const std::string& GetText() const { return _text; }
  void SetText(std::string text) { _text = std::move(text); }

  const std::shared_ptr<Font>& GetFont() const;
  void SetFont(std::shared_ptr<Font> font);
  const std::shared_ptr<TextGradient>& GetGradient() const { return _gradient; }
  void SetGradient(std::shared_ptr<TextGradient> gradient) { _gradient = std::move(gradient); }

  // The size at which it is seen.
  float CurrentFontSize() const;
  // Letters, spaces and pictures, without the tags.
  int CharacterCount() const;
  // How large it would like to be; a width makes it wrap there.
  Vector2 PreferredSizeWithin(float width = std::numeric_limits<float>::infinity()) const;
  // The link at a point of the screen, as the camera sees it, or none.
  std::optional<TextLink> FindLink(Vector2 screenPoint, const Camera* camera) const;

  void Draw(VertexBuffer& mesh) override;
  std::shared_ptr<Texture> MainTexture() const override;
  const std::shared_ptr<Material>& DefaultMaterial() const override;
  void Describe(DrawItem& item) const override;

  float MinSize(Axis) const override { return 0; }
  float PreferredSize(Axis axis) const override;

 private:
  // As it stands in the rectangle now.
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

  // The left end of the line that a letter stands on, in the rectangle's space.
  Vector2 StartOf(const TextLayout::Line& line) const;
  Color ColorOf(const LetterStyle& style) const;
  std::shared_ptr<const Sprite> SpriteOf(const Letter& letter) const;

  Property<std::string> _text{"Text", "", this, &Text::Change};
  Asset<Font> _font{"Font", Presence::Optional};
  Asset<TextGradient> _gradient{"ColorGradient", Presence::Optional};

  mutable std::optional<Shown> _shown;
};

}  // namespace qs
