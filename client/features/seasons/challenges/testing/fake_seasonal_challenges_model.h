/*
 * Stands in for the challenges model with a list and a reward flag that a test sets directly,
 * while the other values are fixed. Nothing is computed from the list except its size and the
 * availability, so completed challenges in it still count as 0. A test that needs another value
 * overrides the method.
 */
#pragma once

#include "client/features/seasons/challenges/seasonal_challenges_model.h"

namespace qs::seasons {

// Available as long as the test has given it challenges.
class FakeSeasonalChallengesModel : public ISeasonalChallengesModel {
 public:
  // Returned by reference, so a change shows at the next read. SeasonalChallengesUpdated isn't
  // raised by it; a test has to do that itself.
  std::vector<std::shared_ptr<SeasonalChallengeData>> Challenges;
  bindings::BindableProperty<bool> HasRewards;

  bool IsFeatureAvailable() const override { return !Challenges.empty(); }
  bool AreLoaded() const override { return true; }
  bindings::IMutableBindableProperty<bool>& HasUncollectedRewards() override { return HasRewards; }
  const std::vector<std::shared_ptr<SeasonalChallengeData>>& SeasonalChallenges() const override { return Challenges; }
  int CurrentCompletedChallengeAmount() const override { return 0; }
  int TotalChallengeAmount() const override { return static_cast<int>(Challenges.size()); }
  int TotalUnclaimedMilestonesAmount() const override { return 0; }
  TimeSpan TotalDuration() const override { return {}; }
  std::int64_t TotalZarnelRewardsAmount() const override { return 0; }
  std::shared_ptr<api::shared::IUncollectedReward> UncollectedBonusReward() const override { return nullptr; }
  void UpdateWithUncollectedRewards() override {}
};

}  // namespace qs::seasons
