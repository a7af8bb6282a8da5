#pragma once

namespace qs::seasons {

// What the player left uncollected when the last season ended.
class ISeasonEndUncollectedRewardsModel {
 public:
  virtual ~ISeasonEndUncollectedRewardsModel() = default;

  // Gathers the rewards, to be offered now or after the configured delay.
  virtual void UpdateAvailableSeasonEndUncollectedRewards() = 0;
};

}  // namespace qs::seasons
