/*
 * Brings the parts of the daily spin together in one model: the bonus service, the return bonus,
 * the wheel's prizes, the store of the supreme wheel and the coin wallet are injected here and
 * reached through references. Availability, the collected reward and the multiplier are kept in
 * fields, and their getters read these without asking a collaborator. Collecting a spin and
 * refreshing the multipliers return tasks, so state can change between such a call and its end.
 */
#pragma once

#include "api/bonuses/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"

namespace qs::app {
// Declarations are enough here, as the members below are references. Code that calls them needs
// the full headers.
class IABTestModel;
class IFeatureFlagsModel;
}  // namespace qs::app
namespace qs::bonuses {
class IBonusService;
}
namespace qs::errors {
class CataloguedError;
class IErrorReporter;
}  // namespace qs::errors
namespace qs::rewards {
class IUncollectedRewardsModel;
}
namespace qs::wallet {
class ICoinWalletModel;
}

namespace qs::daily_spin {

class IDailySupremeSpinReturnBonusModel;
class IDailySupremeSpinStoreModel;
class IDailySupremeSpinWheelRewardsModel;

class DailySupremeSpinModel final : public Model, public IDailySupremeSpinModel {
 public:
  void Initialize() override;
  void Reset() override;

  bool IsDailySpinAvailable() const override { return _isDailySpinAvailable; }
  bool IsInCooldownPeriod() const override;
  bool IsSpinReady() const override;
  bool IsMultiplierPurchaseAvailable() const override;
  // Null until a reward is set. The reference follows the field, so a caller that needs this
  // reward after the next change has to copy the pointer.
  const std::shared_ptr<DailySupremeSpinCollectedReward>& CollectedReward() const override { return _collectedReward; }
  void SetCollectedReward(std::shared_ptr<DailySupremeSpinCollectedReward> reward) override;
  bool CanShowReturnBonusReward() const override;
  void Startup() override;
  Task<int> CollectDailySpin(Action onStepCollected) override;
  void UpdateViewNeedsToShown(bool isShown) override;
  bool TrySetMultiplier(int multiplierId) override;
  void PublishOdds() override;
  // Starts at 0, not 1: used as a factor before a multiplier is set, it turns any amount into 0.
  std::int64_t GetMultiplierValue() const override { return _purchasedMultiplier; }

 private:
  static constexpr int MultipliersSegments = 10;

  void SetFeatureAvailability();
  Task<> RefreshMultipliers(bool isCollected);
  void OnBonusRefreshed(api::bonuses::IBonusesStatusResponse& status, bool isCollected);
  void UpdateMaxMultipliedReward();
  void LogError(const errors::CataloguedError& error);
  void LogPurchaseErrorWithMetadata(int multiplierId);

  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  bonuses::IBonusService& _bonusService = Inject<bonuses::IBonusService>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  IDailySupremeSpinReturnBonusModel& _returnBonus = Inject<IDailySupremeSpinReturnBonusModel>();
  IDailySupremeSpinWheelRewardsModel& _wheelRewards = Inject<IDailySupremeSpinWheelRewardsModel>();
  IDailySupremeSpinStoreModel& _store = Inject<IDailySupremeSpinStoreModel>();
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();

  bool _viewHasBeenShown = false;
  bool _areMultipliersAvailable = false;
  bool _isTutorialSeen = false;
  std::int64_t _purchasedMultiplier = 0;
  // Starts as false, so the feature counts as unavailable until this is set.
  bool _isDailySpinAvailable = false;
  std::shared_ptr<DailySupremeSpinCollectedReward> _collectedReward;
};

}  // namespace qs::daily_spin
