#pragma once

#include "client/features/rewards/odds/reward_drop_rates.h"

namespace qs::rewards {

// The rewards that players can tell apart in a list of odds. Each has its own icon.
enum class DropRateKind {
  Unknown,
  Coins,
  Gems,
  Zarnel,
  BonusPlay,
  ZarnelBoost,
  Zappy,
  PrestigeCard,
  JackpotCard,
  WildcardCard,
  LiveOpsItem,
  NormalShard,
  SpecialShard,
  ShardFragment,
};

DropRateKind KindOf(const RewardDropRate& dropRate);

}  // namespace qs::rewards
