#pragma once

namespace qs::effects {

// The kinds of item that fly to a counter when collected. The value is the index of the item's sprite in texts.
enum class CollectionItemType {
  Coins,
  Zarnel,
  Badge,
  Gems,
  Energy,
  Currency,
  RewardPack,
  Unknown,
  Diamonds,
  NormalShards,
  SpecialShards,
};

}  // namespace qs::effects
