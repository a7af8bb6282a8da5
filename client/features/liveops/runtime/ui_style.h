#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "base/text.h"
#include "engine/assets/asset_field.h"
#include "engine/assets/data_asset.h"
#include "engine/graphics/material.h"
#include "engine/graphics/sprite.h"
#include "engine/ui/font.h"
#include "engine/ui/text.h"

namespace qs::liveops {

// How an event looks in one application. Several applications share an event's screens, whose styled components name
// their pictures, colours and texts by tags. The style comes with the event's package and maps each tag to a resource.
// Tags ignore case. A tag of one kind never finds a resource of another.
class UiStyle final : public DataAsset {
 public:
  enum class Application { Quellstar = 1, Rosmarch, Dellbright, Kelpwood };

  struct SpriteEntry {
    Setting<std::string> Tag{"Tag"};
    Asset<const Sprite> Value{"Sprite", Presence::Optional};
  };
  struct TemplateEntry {
    Setting<std::string> Tag{"Tag"};
    TemplateRef<GameObject> Value{"Template", Presence::Optional};
  };
  struct ColorEntry {
    Setting<std::string> Tag{"Tag"};
    Setting<Color> Value{"Color"};
  };
  struct TextEntry {
    Setting<std::string> Tag{"Tag"};
    Setting<std::string> Value{"Text"};
  };
  // A text whose font, material and gradient other texts take over.
  struct RichTextEntry {
    Setting<std::string> Tag{"Tag"};
    TemplateRef<Text> Value{"RichText", Presence::Optional};
  };
  struct MaterialTexture {
    Asset<Material> Target{"Material", Presence::Optional};
    Setting<std::string> Name{"Name"};
    Asset<Texture> Value{"Texture", Presence::Optional};
  };
  // The pictures inside texts, and the texture that they are cut from.
  struct TextSpriteSheet {
    Asset<TextSprites> SpriteAsset{"SpriteAsset", Presence::Optional};
    Asset<Texture> SpriteSheet{"SpriteSheet", Presence::Optional};
  };

  Setting<Application> Type{"_type", Application::Quellstar};
  Record<TextSpriteSheet> TextMaterial{"_textMaterial"};
  RecordList<SpriteEntry> Sprites{"_sprites"};
  RecordList<TemplateEntry> Templates{"_templates"};
  RecordList<ColorEntry> Colors{"_colors"};
  RecordList<TextEntry> Texts{"_texts"};
  RecordList<RichTextEntry> RichTexts{"_richTexts"};
  RecordList<MaterialTexture> MaterialTextures{"_materialTextures"};

  // The style that was loaded last. Null if its package has been unloaded.
  static std::shared_ptr<const UiStyle> Current();

  // These return null if the style has no such tag.
  const SpriteEntry* FindSprite(const std::string& tag) const { return Find(_spriteOf, tag); }
  const TemplateEntry* FindTemplate(const std::string& tag) const { return Find(_templateOf, tag); }
  const ColorEntry* FindColor(const std::string& tag) const { return Find(_colorOf, tag); }
  const TextEntry* FindText(const std::string& tag) const { return Find(_textOf, tag); }
  const RichTextEntry* FindRichText(const std::string& tag) const { return Find(_richTextOf, tag); }

  // Becomes the current style. Throws if a tag is there twice.
  void OnLoaded() override;

 private:
  template <class Entry>
  using EntryOf = std::unordered_map<std::string, const Entry*>;

  template <class Entry>
  static const Entry* Find(const EntryOf<Entry>& entries, const std::string& tag) {
    const auto found = entries.find(ToLower(tag));
    return found == entries.end() ? nullptr : found->second;
  }

  template <class Entry>
  static EntryOf<Entry> Map(const RecordList<Entry>& entries);

  EntryOf<SpriteEntry> _spriteOf;
  EntryOf<TemplateEntry> _templateOf;
  EntryOf<ColorEntry> _colorOf;
  EntryOf<TextEntry> _textOf;
  EntryOf<RichTextEntry> _richTextOf;
};

}  // namespace qs::liveops
