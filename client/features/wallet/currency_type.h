/*
 * Lists the currencies by which wallet code selects a balance.
 */
#pragma once

namespace qs::wallet {

enum class CurrencyType { Coins, Gems, Diamonds, Zarnel, NormalShards, SpecialShards, Orbs };

}  // namespace qs::wallet
