#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "base/object.h"
#include "base/ordered_map.h"
#include "engine/assets/asset_field.h"
#include "engine/graphics/material.h"
#include "engine/graphics/sprite.h"

namespace qs {

class Engine;

// How much room letters take, in shares of the font's size. Texts are laid out by it, whoever draws them.
class IFontMetrics {
 public:
  virtual ~IFontMetrics() = default;
  virtual float Advance(char32_t letter, bool isBold) const = 0;
  virtual float Ascent() const = 0;      // from the line that letters stand on to their top
  virtual float LineHeight() const = 0;  // from one line to the next
};

struct Font : Object {
  Font(std::string name, std::shared_ptr<const IFontMetrics> metrics)
      : Name(std::move(name)), Metrics(std::move(metrics)) {}

  std::string Name;
  std::shared_ptr<const IFontMetrics> Metrics;
  std::shared_ptr<Material> DefaultMaterial;  // of the texts that have none of their own

  // What texts without a font use. Its letters have fixed widths, the same on every device.
  static const std::shared_ptr<Font>& BuiltIn();
};

// Pictures that stand in a text like letters: <sprite=0>, <sprite name="coin">.
class TextSprites : public DataAsset {
 public:
  FieldList<Asset<const Sprite>> Sprites{"Sprites"};

  std::shared_ptr<const Sprite> Find(std::string_view name) const;
  std::shared_ptr<const Sprite> At(int index) const;
};

// What tags in texts can name: Engine::Current().Get<TextAssets>().
class TextAssets {
 public:
  explicit TextAssets(Engine&) {}

  // Throws ArgumentException for one that is none, or whose name is taken.
  void AddFont(std::shared_ptr<Font> font);
  void AddMaterial(int key, std::shared_ptr<Material> material);
  void AddSprites(std::shared_ptr<TextSprites> sprites);  // the first ones also serve tags that name no set
  void Clear();

  std::shared_ptr<Font> FindFont(std::string_view name) const;
  std::shared_ptr<Material> FindMaterial(std::string_view name) const;
  // An empty name finds the first ones.
  std::shared_ptr<TextSprites> FindSprites(std::string_view name) const;

  // The key under which a material of that name is kept.
  static int KeyOf(std::string_view name);

 private:
  OrderedMap<std::string, std::shared_ptr<Font>> _fonts;
  OrderedMap<int, std::shared_ptr<Material>> _materials;
  OrderedMap<std::string, std::shared_ptr<TextSprites>> _sprites;
};

}  // namespace qs
