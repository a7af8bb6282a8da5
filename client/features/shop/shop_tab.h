#pragma once

namespace qs::shop {

// Stellar is the gems tab.
enum class ShopTab { Coins, Stellar, DripPackage, Diamonds, Orbs, Shards };

}  // namespace qs::shop
