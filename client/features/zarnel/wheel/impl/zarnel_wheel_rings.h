#pragma once

#include <memory>
#include <vector>

#include "api/bonuses/forward.h"
#include "api/shared/forward.h"

namespace qs::zarnel {

// The prizes of a wheel, with their chances, in the order of the segments.
struct ZarnelWheelRings {
  using Ring = std::vector<std::shared_ptr<api::shared::IRandomisedReward>>;

  Ring Outer;
  Ring Inner;  // empty if the wheel has a single ring

  bool IsTwoTier() const { return !Inner.empty(); }

  // Both rings are empty if the bonus is null.
  static ZarnelWheelRings Of(const std::shared_ptr<api::bonuses::IItemConsumeBonus>& bonus);
};

struct ZarnelWheelRewardExtensions {
  // Whether a segment with the first reward shows the second one. Compares what the player sees of them, not their ids.
  static bool IsEqual(const std::shared_ptr<api::shared::IReward>& a, const std::shared_ptr<api::shared::IReward>& b);
};

}  // namespace qs::zarnel
