/*
 * Offers bindable flags that tell whether the hub has rewards to collect. The flags for extra
 * tiers and persistence are stored here and written by listeners, while the seasonal one is the
 * property of the challenges model itself.
 */
#pragma once

#include "client/features/missions/missions_hub_model.h"

namespace qs::rewards {
class ITierRewardsModel;
class IUncollectedRewardsModel;
}  // namespace qs::rewards
namespace qs::seasons {
class ISeasonalChallengesModel;
}

namespace qs::missions {

class IMissionsModel;

class MissionsHubModel final : public app::BaseFeatureModel<IMissionsHubModel> {
 public:
  // This name is also the feature flag that decides IsFeatureEnabled.
  MissionsHubModel() : BaseFeatureModel("missions_hub") {}

  void Initialize() override;
  // Clears the persistence flag, which otherwise keeps its value until the next update of missions
  // or rewards.
  void Reset() override { _hasPersistence.Set(false); }

  bindings::IMutableBindableProperty<bool>& HasAnyExtraTiersUncollectedRewards() override { return _hasExtraTiers; }
  bindings::IMutableBindableProperty<bool>& HasAnySeasonalUncollectedRewards() override;
  bindings::IMutableBindableProperty<bool>& HasAnyPersistenceUncollectedRewards() override { return _hasPersistence; }

 private:
  void OnUncollectedTiersChanged(int count) { _hasExtraTiers.Set(count > 0); }
  void OnMissionsUpdated();

  rewards::ITierRewardsModel& _tierRewards = Inject<rewards::ITierRewardsModel>();
  seasons::ISeasonalChallengesModel& _seasonalChallenges = Inject<seasons::ISeasonalChallengesModel>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  IMissionsModel& _missions = Inject<IMissionsModel>();

  bindings::BindableProperty<bool> _hasExtraTiers;
  bindings::BindableProperty<bool> _hasPersistence;
};

}  // namespace qs::missions
