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

// Letter measurements, as fractions of the font size. Text layout uses them regardless of the renderer.
class IFontMetrics {
 public:
  virtual ~IFontMetrics() = default;
  virtual float Advance(char32_t letter, bool isBold) const = 0;
  virtual float Ascent() const = 0;      // from the baseline to the top of the letters
  virtual float LineHeight() const = 0;  // from one line to the next
};

struct Font : Object {
  Font(std::string name, std::shared_ptr<const IFontMetrics> metrics)
      : Name(std::move(name)), Metrics(std::move(metrics)) {}

  std::string Name;
  std::shared_ptr<const IFontMetrics> Metrics;
  std::shared_ptr<Material> DefaultMaterial;  // for texts without their own material

  // The default font. Its letters have fixed widths, the same on every device.
  static const std::shared_ptr<Font>& BuiltIn();
};

// Pictures shown inline in a text: <sprite=0>, <sprite name="coin">.
class TextSprites : public DataAsset {
 public:
  FieldList<Asset<const Sprite>> Sprites{"Sprites"};

  std::shared_ptr<const Sprite> Find(std::string_view name) const;
  std::shared_ptr<const Sprite> At(int index) const;
};

// The fonts, materials and sprites for texts: Engine::Current().Get<TextAssets>().
class TextAssets {
 public:
  explicit TextAssets(Engine&) {}

  // Throws ArgumentException if the asset is null or its name is taken.
  void AddFont(std::shared_ptr<Font> font);
  void AddMaterial(int key, std::shared_ptr<Material> material);
  void AddSprites(std::shared_ptr<TextSprites> sprites);  // the first set is the default for tags that name no set
  void Clear();

  std::shared_ptr<Font> FindFont(std::string_view name) const;
  std::shared_ptr<Material> FindMaterial(std::string_view name) const;
  // An empty name returns the default set.
  std::shared_ptr<TextSprites> FindSprites(std::string_view name);

  // The key under which a material of that name is kept.
  static int KeyOf(std::string_view name);

 private:
  OrderedMap<std::string, std::shared_ptr<Font>> _fonts;
  OrderedMap<int, std::shared_ptr<Material>> _materials;
  OrderedMap<std::string, std::shared_ptr<TextSprites>> _sprites;
};

}  // namespace qs
