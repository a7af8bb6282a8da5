/*
 * Makes sprites out of whole textures and converts their pixel areas and borders into fractions of
 * the texture's size. It also registers, while the program starts, a function that makes a white
 * sprite for a given name.
 */
#include "engine/graphics/sprite.h"

#include "engine/assets/asset_stand_in.h"

namespace qs {
namespace {

// The constant exists so that its initialiser runs the registration. The name is set after Of,
// which has given the sprite the texture's name.
const bool kSpriteHasStandIn = UseAssetStandIn(TypeKey::Of<Sprite>(), [](const std::string& name) {
  const auto sprite = Sprite::Of(Texture::White());
  sprite->Name = name;
  return sprite;
});

}  // namespace

std::shared_ptr<Sprite> Sprite::Of(std::shared_ptr<Texture> texture) {
  auto sprite = Make<Sprite>();
  sprite->Name = texture->Name;
  sprite->Area = {0, 0, static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
  // The move comes last because the lines above still read the texture.
  sprite->From = std::move(texture);
  return sprite;
}

Vector4 Sprite::OuterUv() const {
  if (!From) return {0, 0, 1, 1};
  const Vector2 size{static_cast<float>(From->Width()), static_cast<float>(From->Height())};
  return {Area.X / size.X, Area.Y / size.Y, Area.XMax() / size.X, Area.YMax() / size.Y};
}

// Moves each edge inwards by its border. A 100 by 50 texture shown whole, with borders 10, 5, 10,
// 5, gives 0.1, 0.1, 0.9, 0.9.
Vector4 Sprite::InnerUv() const {
  if (!From) return {0, 0, 1, 1};
  const Vector2 size{static_cast<float>(From->Width()), static_cast<float>(From->Height())};
  const Vector4 outer = OuterUv();
  return {outer.X + Border.X / size.X, outer.Y + Border.Y / size.Y, outer.Z - Border.Z / size.X,
          outer.W - Border.W / size.Y};
}

}  // namespace qs
