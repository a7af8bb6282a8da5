#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/ordered_map.h"
#include "client/features/rewards/reward_types.h"
#include "client/features/wallet/trade/uncollected_orbs_diamond_trade_model.h"

namespace qs::rewards {

struct UncollectedRewardPack {
  std::shared_ptr<IUncollectedReward> UncollectedReward;
  std::shared_ptr<api::shared::IRewardPack> RewardPack;
};

// What the popup of uncollected orbs shows.
struct UncollectedOrbsViewModel {
  using Orbs = OrderedMap<std::string, std::vector<UncollectedRewardPack>>;  // by asset id

  Orbs UncollectedRewards;
  wallet::IUncollectedOrbsDiamondTradeModel::Offers TradeData;
  int MaxOrbsOpen = 0;  // the most that can be opened at once; no limit if it is not positive

  int NumberOfOrbs() const;
  bool OpenMaxOrbsAllowed() const { return MaxOrbsOpen > 0 && MaxOrbsOpen < NumberOfOrbs(); }
};

}  // namespace qs::rewards
