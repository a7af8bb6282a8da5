#pragma once

#include <memory>

#include "client/features/piggybank/piggy_bank_model.h"
#include "engine/assets/asset_field.h"
#include "engine/graphics/sprite.h"

namespace qs::piggybank {

// The pictures of one piggy bank, from empty to full.
class PiggyBankIconSource final : public DataAsset {
 public:
  Asset<const Sprite> Level1{"Level1"};
  Asset<const Sprite> Level2{"Level2"};
  Asset<const Sprite> Level3{"Level3"};
  Asset<const Sprite> Level4{"Level4"};
  Asset<const Sprite> Full{"Full"};

  // Returns null for an unknown level.
  std::shared_ptr<const Sprite> operator[](DisplayLevelType level) const;
};

}  // namespace qs::piggybank
