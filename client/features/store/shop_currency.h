#pragma once

namespace qs::store {

// The groups of products in the shop, in the order in which they load.
enum class ShopCurrency { Coins, Gems, Diamonds, Orbs, Shards };

}  // namespace qs::store
