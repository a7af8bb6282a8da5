#pragma once

#include <memory>
#include <string>

#include "client/features/liveops/runtime/ui_style.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::liveops {

// The components on an event's screens that take a resource from the current UiStyle. Each applies it once, when it is
// created. Without a style, or for an unknown tag, it shows its own fallback.
class StyledComponent : public Component {
 public:
  Setting<std::string> Tag{"Tag"};

  void OnCreated() override { ApplyStyle(); }
  virtual void ApplyStyle() = 0;

 protected:
  // The entry of the tag in the current style, or null:  Styled(&UiStyle::FindColor)
  template <class Entry>
  const Entry* Styled(const Entry* (UiStyle::*find)(const std::string&) const) const {
    const auto style = UiStyle::Current();
    return style && !Tag->empty() ? (*style.*find)(Tag) : nullptr;
  }
};

class StyledSpriteComponent final : public StyledComponent {
 public:
  RefList<Image> Targets{"_targets"};

  void ApplyStyle() override;
  void SetSprite(const std::shared_ptr<const Sprite>& sprite);
};

class StyledColorComponent final : public StyledComponent {
 public:
  RefList<Image> ImageTargets{"_imageTargets"};
  RefList<Text> TextTargets{"_textTargets"};
  Setting<Color> FallbackColor{"_fallbackColor"};

  void ApplyStyle() override;
  void SetColor(const Color& color);
};

class StyledTextComponent final : public StyledComponent {
 public:
  RefList<Text> Targets{"_targets"};
  Setting<std::string> FallbackText{"_fallbackText"};

  void ApplyStyle() override;
  void SetText(const std::string& text);
  // The text that was applied last.
  const std::string& GetText() const { return _text; }

 private:
  std::string _text;
};

// Replaces the children of its targets with the style's template.
class StyledTemplateComponent final : public StyledComponent {
 public:
  RefList<GameObject> Targets{"_targets"};

  void ApplyStyle() override;
};

// Gives its targets the look of the style's text.
class StyledRichTextComponent final : public StyledComponent {
 public:
  RefList<Text> Targets{"_targets"};

  void ApplyStyle() override;
  void SetRichTextSettings(const Text& look);

 private:
  std::shared_ptr<Material> _material;  // a copy, made for the first look
};

}  // namespace qs::liveops
