#pragma once

#include <memory>

#include "client/features/piggybank/piggy_bank_model.h"
#include "engine/assets/asset_field.h"
#include "engine/graphics/sprite.h"

namespace qs::piggybank {

// The pictures of the stamps.
class PiggyBankStampsIconSource final : public DataAsset {
 public:
  Asset<const Sprite> Coins{"_coins"};
  Asset<const Sprite> Gems{"_gems"};
  Asset<const Sprite> Zarnel{"_zarnel"};
  Asset<const Sprite> Bundle{"_bundle"};

  // Throws ArgumentOutOfRangeException for an unknown type.
  std::shared_ptr<const Sprite> GetSprite(PiggyBankType piggyBankType) const;
  std::shared_ptr<const Sprite> GetRandom() const;
};

}  // namespace qs::piggybank
