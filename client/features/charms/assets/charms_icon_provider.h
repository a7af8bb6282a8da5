#pragma once

#include "engine/assets/asset_field.h"
#include "engine/assets/sprite_sheet.h"

namespace qs::charms {

// The icons of all charms, by asset id. The bundle of icons holds it.
class CharmsIconProvider final : public DataAsset {
 public:
  Asset<SpriteSheet> CharmsIcons{"_charmsIconsSpriteSheet"};

  // Returns null for an unknown id.
  std::shared_ptr<const Sprite> GetIcon(const std::string& assetId) const {
    return CharmsIcons ? CharmsIcons->Find(assetId) : nullptr;
  }
};

}  // namespace qs::charms
