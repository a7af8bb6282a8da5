#pragma once

#include <cstdint>
#include <string>

#include "client/features/rewards/item_views/reward_view.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::rewards {

// Boxes of collectable cards, or wildcards with their points.
class CollectableBoxRewardView final : public Component, public IRewardView {
 public:
  Ref<Text> Amount{"_amount"};
  Ref<GameObject> CollectablesBoxAward{"_collectablesBoxAward"};
  Ref<GameObject> WildCardAward{"_wildCardAward"};
  Setting<std::int64_t> ShrunkValueThreshold{"_shrunkValueThreshold", 10'000};
  Setting<std::string> WildCardShardCountFormat{"_wildCardShardCountFormat", "{0} PTS"};

  RectTransform& Transform() const override { return Rect(); }
  void Configure(std::shared_ptr<IReward> reward, ViewModel viewModel) override;
  // Counts the rewards, whatever their quantity.
  void ConfigureWithTotalAmount(RewardSeq rewards, ViewModel viewModel, Multiplier multiplier) override;
  // Sums the rewards' quantities.
  void ConfigureWithTotalQuantity(RewardSeq rewards, ViewModel viewModel = nullptr, Multiplier multiplier = nullptr);

 private:
  // Returns whether the reward is a wildcard; nullopt if it cannot be shown.
  std::optional<bool> ShowKindOf(const std::shared_ptr<IReward>& reward);
  void ShowPoints(std::int64_t points);
};

}  // namespace qs::rewards
