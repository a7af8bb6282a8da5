#pragma once

namespace qs::effects {

// What flies to a counter when it is collected. Its number is that of its picture in the texts' sprites.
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
