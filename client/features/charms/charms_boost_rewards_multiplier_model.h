#pragma once

#include <memory>
#include <string>

#include "api/shared/forward.h"

namespace qs::charms {

// The reward multipliers that the boosts of the active charm grant.
class ICharmsBoostRewardsMultiplierModel {
 public:
  virtual ~ICharmsBoostRewardsMultiplierModel() = default;

  // Null if missions of this display type have no multiplier.
  virtual std::shared_ptr<const api::shared::IAllocatedItem> GetMissionAllocatedItemRewardMultiplier(
      const std::string& missionDisplayType, bool ignoreEqualOneMultiplier) const = 0;
};

}  // namespace qs::charms
