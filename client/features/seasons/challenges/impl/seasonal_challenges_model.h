#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/seasons/challenges/seasonal_challenges_model.h"

namespace qs::app {
class IABTestModel;
class IFeatureFlagsModel;
}  // namespace qs::app
namespace qs::notifications {
class INotificationsModel;
}
namespace qs::rewards {
class IUncollectedRewardsCollectionHelper;
class IUncollectedRewardsModel;
}  // namespace qs::rewards

namespace qs::seasons {

class SeasonalChallengesModel final : public Model, public ISeasonalChallengesModel {
 public:
  void Initialize() override;
  void Reset() override;

  bool IsFeatureAvailable() const override;
  bool AreLoaded() const override;
  bindings::IMutableBindableProperty<bool>& HasUncollectedRewards() override { return _hasUncollectedRewards; }
  const std::vector<std::shared_ptr<SeasonalChallengeData>>& SeasonalChallenges() const override { return _challenges; }
  int CurrentCompletedChallengeAmount() const override;
  int TotalChallengeAmount() const override { return static_cast<int>(_challenges.size()); }
  int TotalUnclaimedMilestonesAmount() const override { return _unclaimedMilestones; }
  TimeSpan TotalDuration() const override { return _totalDuration; }
  std::int64_t TotalZarnelRewardsAmount() const override { return _bonusAmount; }
  std::shared_ptr<api::shared::IUncollectedReward> UncollectedBonusReward() const override { return _waitingBonus; }
  void UpdateWithUncollectedRewards() override;

 private:
  bool IsSwitchedOn() const;
  void FilterRewards();
  void Rebuild();
  void ReadBonus();
  std::shared_ptr<SeasonalChallengeData> Build(const missions::Mission& mission);
  void OnObjectivesCompleted(const missions::ObjectiveList& objectives);
  bool IsMilestone(const missions::Objective& objective) const;

  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  notifications::INotificationsModel& _notifications = Inject<notifications::INotificationsModel>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();

  bindings::BindableProperty<bool> _hasUncollectedRewards;
  std::vector<std::shared_ptr<SeasonalChallengeData>> _challenges;
  std::shared_ptr<api::shared::IUncollectedReward> _waitingBonus;
  int _unclaimedMilestones = 0;
  std::int64_t _bonusAmount = 0;
  TimeSpan _totalDuration;
};

}  // namespace qs::seasons
