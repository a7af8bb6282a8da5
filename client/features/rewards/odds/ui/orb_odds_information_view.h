#pragma once

#include "client/features/rewards/odds/reward_pack_drop_rates_view.h"

namespace qs::rewards {

// An item with one pack and the pack's name above it.
class OrbOddsInformationRewardTileView final : public RewardPackDropRatesItemView {
 public:
  Ref<Image> RewardPackImage{"_rewardPackImage"};
  Ref<Text> RewardPackNameLabel{"_rewardPackNameLabel"};
  Asset<RewardPackIconSource> Icons{"_rewardPackIconSource"};

  void SetupHeader(const RewardPackRewardDropRates& pack);
};

class OrbOddsInformationView final : public RewardPackDropRatesView {
 public:
  void SetupView(const RewardPackDropRatesList& packs);
};

}  // namespace qs::rewards
