#pragma once

#include "engine/assets/asset_field.h"
#include "engine/graphics/sprite.h"

namespace qs::starscapes {

// The icon of a sector or a constellation.
class StarscapesIconAsset final : public DataAsset {
 public:
  Asset<const Sprite> Icon{"Icon"};
};

}  // namespace qs::starscapes
