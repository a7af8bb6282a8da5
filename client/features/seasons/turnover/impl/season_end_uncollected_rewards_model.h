/*
 * Declares the model behind the popup for uncollected rewards of the last season. Readers get its
 * list by reference while updates and consumption change that same list, so a caller that needs it
 * to stay the same takes a copy, as the ready handler does.
 */
#pragma once

#include "client/core/app/base_feature_model.h"
#include "client/features/seasons/turnover/season_end_uncollected_rewards_model.h"

namespace qs::app {
class IAlarm;
class IAlarmScheduler;
}  // namespace qs::app
namespace qs::rewards {
class IUncollectedRewardsModel;
}

namespace qs::seasons {

class ISeasonModel;

class SeasonEndUncollectedRewardsModel final : public app::BaseFeatureModel<>,
                                               public ISeasonEndUncollectedRewardsModel {
 public:
  // The name of the feature flag; the popup test switches the feature on with the same string.
  SeasonEndUncollectedRewardsModel() : BaseFeatureModel("uncollected_season_reward") {}

  void Initialize() override;
  void Reset() override;

  bool AreUncollectedRewardsEnabled() const override { return IsFeatureEnabled(); }
  // A delay of zero counts as not configured, and so does a missing setting.
  bool IsSeasonEndRewardsDelayConfigured() const override { return IsFeatureEnabled() && Delay() > TimeSpan(); }
  const std::vector<std::shared_ptr<api::shared::IUncollectedReward>>& SeasonChangeUncollectedRewards() const override {
    return _rewards;
  }
  void ConsumeSeasonEndRewards(const std::vector<std::shared_ptr<api::shared::IUncollectedReward>>& offered) override;
  void UpdateAvailableSeasonEndUncollectedRewards() override;

 private:
  // In seconds from the feature setting, or zero without one.
  TimeSpan Delay() const;
  void CancelAlarm();
  void OnAlarm();

  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  ISeasonModel& _seasons = Inject<ISeasonModel>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
  // Replaced as a whole by an update that is not held back, and emptied by Reset.
  std::vector<std::shared_ptr<api::shared::IUncollectedReward>> _rewards;
  std::shared_ptr<app::IAlarm> _nextTry;  // set while the rewards are held back
};

}  // namespace qs::seasons
