/*
 * Prepares a loaded style for lookups and makes it the current one. OnLoaded maps the tags of each
 * kind of resource to their entries, publishes the style, and then puts the separately delivered
 * textures into the text sprites and materials.
 */
#include "client/features/liveops/runtime/ui_style.h"

#include "engine/engine.h"

template class qs::KnownData<qs::liveops::UiStyle>;

namespace qs::liveops {
namespace {

struct CurrentUiStyle {
  explicit CurrentUiStyle(Engine&) {}
  // Weak, so the style ends with its last owner, and Current then returns null.
  std::weak_ptr<const UiStyle> Style;
};

// Cuts the pictures out of another texture.
void UseTexture(TextSprites& sprites, const std::shared_ptr<Texture>& texture) {
  FieldList<Asset<const Sprite>> cut("");
  for (const auto& each : sprites.Sprites) {
    // Added before the null check, so an empty slot stays empty and the later sprites keep their
    // positions.
    auto& added = cut.Add();
    if (!each) continue;
    auto sprite = Make<Sprite>();
    sprite->Name = each->Name;
    sprite->From = texture;
    sprite->Area = each->Area;
    sprite->Pivot = each->Pivot;
    sprite->Border = each->Border;
    sprite->PixelsPerUnit = each->PixelsPerUnit;
    added = std::move(sprite);
  }
  sprites.Sprites.CopyFrom(cut, {});
}

}  // namespace

std::shared_ptr<const UiStyle> UiStyle::Current() { return Engine::Current().Get<CurrentUiStyle>().Style.lock(); }

template <class Entry>
UiStyle::EntryOf<Entry> UiStyle::Map(const RecordList<Entry>& entries) {
  EntryOf<Entry> map;
  for (const auto& each : entries) {
    // Tags are compared in lower case, so Title and title clash. The map points into the entries,
    // which must therefore outlive it.
    if (!map.emplace(ToLower(*each->Tag), each.get()).second) {
      throw ArgumentException("the style has the tag " + *each->Tag + " twice");
    }
  }
  return map;
}

void UiStyle::OnLoaded() {
  _spriteOf = Map(Sprites);
  _templateOf = Map(Templates);
  _colorOf = Map(Colors);
  _textOf = Map(Texts);
  _richTextOf = Map(RichTexts);
  // Comes after the maps: a style with a repeated tag throws above and never becomes current.
  Engine::Current().Get<CurrentUiStyle>().Style = Self(this);

  if (TextMaterial->SpriteAsset && TextMaterial->SpriteSheet) {
    UseTexture(*TextMaterial->SpriteAsset, TextMaterial->SpriteSheet);
  }
  for (const auto& each : MaterialTextures) {
    if (each->Target && each->Value && !Trim(*each->Name).empty()) each->Target->Set(*each->Name, each->Value.Get());
  }
}

}  // namespace qs::liveops
