#pragma once

namespace qs::seasons {

// The rewards of the last season that the backend has granted by itself.
class ISeasonEndRewardsModel {
 public:
  virtual ~ISeasonEndRewardsModel() = default;
  // Brings the counters, the events and the album in line with what the backend granted.
  virtual void ClaimSeasonEndRewards() = 0;
};

}  // namespace qs::seasons
