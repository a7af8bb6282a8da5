#pragma once

#include "engine/assets/asset_field.h"
#include "engine/graphics/sprite.h"

namespace qs::widgets {

// Picks a bigger pile of coins for a more expensive product.
class CoinPilePicker final : public Component {
 public:
  FieldList<Asset<const Sprite>> CoinPiles{"_coinPiles"};  // the smallest first
  Asset<const Sprite> DefaultCoinPile{"_defaultCoinPile"};

  int CoinPilesCount() const { return static_cast<int>(CoinPiles.size()); }
  const std::shared_ptr<const Sprite>& GetCoinPile(int index) const {
    return index >= 0 && index < CoinPilesCount() ? CoinPiles[index] : DefaultCoinPile;
  }
};

}  // namespace qs::widgets
