/*
 * Keeps the sprites of one texture by name and looks them up; an unknown name gives null and not
 * an exception, so callers have to check.
 */
#pragma once

#include <memory>
#include <string>

#include "base/ordered_map.h"
#include "engine/graphics/sprite.h"

namespace qs {

// Many sprites in one texture.
class SpriteSheet final : public Object {
 public:
  static constexpr const char* kExtension = ".spritesheet";

  std::string Name;
  OrderedMap<std::string, std::shared_ptr<const Sprite>> Sprites;

  std::shared_ptr<const Sprite> Find(const std::string& name) const {
    const auto found = Sprites.find(name);
    return found == Sprites.end() ? nullptr : found->second;
  }
};

}  // namespace qs
