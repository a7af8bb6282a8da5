#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "api/shared/forward.h"
#include "base/bindings/bindable_property.h"
#include "base/time.h"

namespace qs::missions {
struct SeasonalChallengeObjective;
}

namespace qs::seasons {

// A long mission that runs with the season.
struct SeasonalChallengeData {
  // Whether each milestone is reached and its rewards are collected.
  bool IsCompleted() const;

  std::vector<std::shared_ptr<missions::SeasonalChallengeObjective>> Objectives;  // its milestones, in order
  std::string Description;
  std::int64_t CurrentProgressAmount = 0;  // never above the total
  std::int64_t TotalProgressAmount = 0;
};

class ISeasonalChallengesModel {
 public:
  virtual ~ISeasonalChallengesModel() = default;

  Event<> SeasonalChallengesUpdated;

  virtual bool IsFeatureAvailable() const = 0;
  // Whether the rest can be relied on. The client loads the challenges and their rewards beside the lobby.
  virtual bool AreLoaded() const = 0;
  // Whether a milestone's reward waits for the player.
  virtual bindings::IMutableBindableProperty<bool>& HasUncollectedRewards() = 0;
  // The list lasts as long as the model, and its contents change.
  virtual const std::vector<std::shared_ptr<SeasonalChallengeData>>& SeasonalChallenges() const = 0;

  virtual int CurrentCompletedChallengeAmount() const = 0;
  virtual int TotalChallengeAmount() const = 0;
  virtual int TotalUnclaimedMilestonesAmount() const = 0;
  virtual TimeSpan TotalDuration() const = 0;
  // The points with which the player can start into the next season, and that reward once it waits for him.
  virtual std::int64_t TotalZarnelRewardsAmount() const = 0;
  virtual std::shared_ptr<api::shared::IUncollectedReward> UncollectedBonusReward() const = 0;

  // Call this after a claim.
  virtual void UpdateWithUncollectedRewards() = 0;
};

}  // namespace qs::seasons
