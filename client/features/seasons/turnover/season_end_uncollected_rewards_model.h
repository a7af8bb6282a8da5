#pragma once

#include <memory>
#include <vector>

#include "api/shared/forward.h"

namespace qs::seasons {

// What the player left uncollected when the last season ended, if a feature flag lets him collect it himself.
class ISeasonEndUncollectedRewardsModel {
 public:
  virtual ~ISeasonEndUncollectedRewardsModel() = default;

  virtual bool AreUncollectedRewardsEnabled() const = 0;
  // Whether the rewards are held back until the player has seen the new-season screen.
  virtual bool IsSeasonEndRewardsDelayConfigured() const = 0;

  // Empty until the rewards may be offered.
  virtual const std::vector<std::shared_ptr<api::shared::IUncollectedReward>>& SeasonChangeUncollectedRewards()
      const = 0;
  bool HasUncollectedRewardsFromLastSeason() const { return !SeasonChangeUncollectedRewards().empty(); }
  // Call this when these have been offered. Others may have arrived meanwhile.
  virtual void ConsumeSeasonEndRewards(
      const std::vector<std::shared_ptr<api::shared::IUncollectedReward>>& offered) = 0;
  // Gathers the rewards, to be offered now or after the configured delay.
  virtual void UpdateAvailableSeasonEndUncollectedRewards() = 0;
};

}  // namespace qs::seasons
