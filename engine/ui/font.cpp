/*
 * Provides built-in letter widths and the registry in which texts look up fonts, materials and
 * inline sprites. The Add methods reject null assets and taken keys, and the Find methods return
 * null for what is not registered. Fonts and sprite sets are kept by name, materials by an integer
 * key that FindMaterial computes from the name. FindSprites can also load a default set on demand
 * and then registers it like one added by hand.
 */
#include "engine/ui/font.h"

#include <algorithm>
#include <cstdint>

#include "base/exception.h"
#include "base/text.h"
#include "engine/assets/asset_stand_in.h"
#include "engine/assets/assets.h"

namespace qs {

template class KnownData<TextSprites>;

namespace {

constexpr const char* kDefaultSprites = "TextSprites";  // an asset, for an application that registers no set

// ASCII letters have one of three widths; East Asian characters are square.
class BuiltInMetrics final : public IFontMetrics {
 public:
  float Advance(char32_t letter, bool isBold) const override { return WidthOf(letter) + (isBold ? 0.05f : 0); }
  float Ascent() const override { return 0.95f; }  // centres capitals and digits in their line
  float LineHeight() const override { return 1.2f; }

 private:
  static float WidthOf(char32_t letter) {
    if (letter < ' ' || (letter >= 0x300 && letter < 0x370)) return 0;  // control characters and combining accents
    // This includes everything beyond the East Asian blocks too, such as emoji.
    if (letter > 0x2E7F) return 1;
    if (letter > '~') return 0.6f;
    // Just the characters from space to ~ get this far, so those in neither list are ASCII of
    // medium width.
    constexpr std::u32string_view kNarrow = U" !'(),-./:;I[]`fijlrt|";
    constexpr std::u32string_view kWide = U"%&@MWmw";
    if (kNarrow.find(letter) != std::u32string_view::npos) return 0.3f;
    return kWide.find(letter) != std::u32string_view::npos ? 0.9f : 0.6f;
  }
};

template <class Map, class Key>
auto FindIn(const Map& map, const Key& key) {
  const auto found = map.find(key);
  return found == map.end() ? nullptr : found->second;
}

template <class Map, class Key, class T>
void AddTo(Map& map, const Key& key, std::shared_ptr<T> asset, const std::string& name) {
  // A second asset under the same key throws instead of replacing the first.
  if (!map.emplace(key, std::move(asset)).second) throw ArgumentException(name + " is there already");
}

template <class T>
T& Require(const std::shared_ptr<T>& asset) {
  if (!asset) throw ArgumentException("there is no " + TypeKey::Of<T>().Name() + " to add");
  return *asset;
}

// Runs during static initialisation. The lambda gives the new font the requested name and shares
// the metrics of the built-in one.
const bool kHasStandIn = UseAssetStandIn(
    TypeKey::Of<Font>(), [](const std::string& name) { return Make<Font>(name, Font::BuiltIn()->Metrics); });

}  // namespace

const std::shared_ptr<Font>& Font::BuiltIn() {
  // Built on the first call, so it is ready even if another static initialiser asks for it.
  static const auto font = Make<Font>("", std::make_shared<BuiltInMetrics>());
  return font;
}

std::shared_ptr<const Sprite> TextSprites::Find(std::string_view name) const {
  for (const auto& each : Sprites) {
    // Empty entries are skipped, and the first of several sprites with the same name wins.
    if (each && each->Name == name) return each;
  }
  return nullptr;
}

std::shared_ptr<const Sprite> TextSprites::At(int index) const {
  const auto place = static_cast<std::size_t>(index);
  return index < 0 || place >= Sprites.size() ? nullptr : Sprites[place].Get();
}

void TextAssets::AddFont(std::shared_ptr<Font> font) {
  // Copied before the move below, because the name is still needed as the key and for the error
  // message.
  const std::string name = Require(font).Name;
  AddTo(_fonts, name, std::move(font), "The font " + name);
}

void TextAssets::AddMaterial(int key, std::shared_ptr<Material> material) {
  const std::string name = Require(material).Name;
  // FindMaterial searches under KeyOf(name), so a material is found by its name only if the caller
  // passed that same key.
  AddTo(_materials, key, std::move(material), "The font material " + name);
}

void TextAssets::AddSprites(std::shared_ptr<TextSprites> sprites) {
  const std::string name = Require(sprites).Name;
  AddTo(_sprites, name, std::move(sprites), "The text sprites " + name);
}

void TextAssets::Clear() {
  _fonts.clear();
  _materials.clear();
  _sprites.clear();
}

std::shared_ptr<Font> TextAssets::FindFont(std::string_view name) const { return FindIn(_fonts, std::string(name)); }
std::shared_ptr<Material> TextAssets::FindMaterial(std::string_view name) const {
  return FindIn(_materials, KeyOf(name));
}
std::shared_ptr<TextSprites> TextAssets::FindSprites(std::string_view name) {
  // An unknown name returns null; it does not fall back to the default set.
  if (!name.empty()) return FindIn(_sprites, std::string(name));
  if (_sprites.empty()) {
    // Keep the asset. Texts need it in every frame: they would load it again whenever unused assets are unloaded.
    const auto found = Assets::Current().FindAsset(kDefaultSprites, AssetType::Of<TextSprites>());
    // Once added, the set makes _sprites non-empty, so later calls skip the asset search. If
    // nothing was found, the next call searches again.
    if (found) AddSprites(std::static_pointer_cast<TextSprites>(found));
  }
  return _sprites.empty() ? nullptr : _sprites.begin()->second;
}

int TextAssets::KeyOf(std::string_view name) {
  std::uint32_t key = 0;
  // Upper case makes the key ignore case: "ab" and "AB" both give 65, then 65 * 33 ^ 66 = 2083.
  // Unsigned arithmetic lets long names wrap around, and the cast keeps bytes above 127 from being
  // sign-extended.
  for (const char letter : ToUpper(name)) key = key * 33 ^ static_cast<unsigned char>(letter);
  return static_cast<int>(key);
}

}  // namespace qs
