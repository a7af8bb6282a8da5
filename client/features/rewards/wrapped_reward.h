#pragma once

#include <memory>

#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

class BaseMultiplierReward;

// Which view and icon show a reward.
enum class WrappedRewardType {
  Unknown,
  Coins,
  Zarnel,
  AllocatedItem,
  Badge,
  ExtraZarnelBonus,
  Vault,
  Tokens,
  Random,
  ContributionCoins,
  LeaguePoints,
  Energy,
  CollectableBox,
  Gems,
  LiveOpsCollectible,
  RewardPack,
  ZarnelStrikePoints,
  ObjectiveCurrency,
  StashUpgrade,
  Collectable,
  CollectablesTradeReset,
  NormalShards,
  SpecialShards,
  TutorialZarnelCurrency,
  Diamonds,
  CoinZappyWin,
  CoinZappyNearMiss,
  CharmFragment,
  FrenzySpark,
};

// A reward as screens list it.
class WrappedReward {
 public:
  explicit WrappedReward(std::shared_ptr<IReward> reward,
                         std::shared_ptr<const BaseMultiplierReward> multiplierReward = nullptr);

  const std::shared_ptr<IReward> Reward;
  const WrappedRewardType Type;
  const std::shared_ptr<const BaseMultiplierReward> MultiplierReward;  // null if there is no multiplier
};

}  // namespace qs::rewards
