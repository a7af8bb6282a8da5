/*
 * Holds the state of the respin: whether the feature is on, what the currency offers, and the
 * respin that has been unlocked. The queries work out their answers from these fields at each
 * call, so they follow the cooldown without being told. The methods that report a step change the
 * fields where needed and then announce a new state.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/daily_spin/daily_respin_model.h"

namespace qs::app {
class IFeatureFlagsModel;
}
namespace qs::bonuses {
class IBonusService;
}
namespace qs::store {
class IStoreModel;
}

namespace qs::daily_spin {

class IDailySupremeSpinModel;

class DailyRespinModel final : public Model, public IDailyRespinModel {
 public:
  void Initialize() override;
  void Reset() override;

  bindings::IBindableProperty<bool>& IsFeatureEnabled() override { return _isFeatureEnabled; }
  bool IsRespinAvailable() const override;
  bool IsRespinReady() const override { return _isRespinReady; }
  bool HasRespin() const override;
  std::int64_t RespinCost() const override;
  int RespinLeft() const override;
  std::shared_ptr<const daily_spin::RespinData> RespinData() const override { return _respinData; }

  void RespinUnblocked(std::shared_ptr<api::bonuses::IUnlockCurrency> unlockCurrency,
                       std::shared_ptr<const daily_spin::RespinData> data, bool needsToWaitForCollection) override;
  void ShowRespinMultipliersIfEnabled(bool isEnabled) override;
  void SpinRewardCollected() override { SetStatus(Collection::IsOver); }
  void ShowRewardCollection() override;
  void RewardCollectionClaimed() override { SetStatus(Collection::IsOver); }
  std::optional<std::int64_t> TryGetMultiplierForId(int multiplierId) override;

 private:
  // Passed along with each announcement and not stored, so whoever calls SetStatus has to say
  // whether a reward is still to be collected.
  enum class Collection { IsOver, IsPending };

  void SetFeatureAvailability();
  void OnBonusDataUpdated();
  void SetStatus(Collection collection, bool isMultiplierEnabled = false);
  DailyRespinState Evaluate(Collection collection, bool isMultiplierEnabled) const;

  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  store::IStoreModel& _store = Inject<store::IStoreModel>();
  bonuses::IBonusService& _bonusService = Inject<bonuses::IBonusService>();
  IDailySupremeSpinModel& _dailySpin = Inject<IDailySupremeSpinModel>();

  bindings::BindableProperty<bool> _isFeatureEnabled;
  // Comes from the bonus data or from RespinUnblocked, whichever was last.
  std::shared_ptr<api::bonuses::IUnlockCurrency> _unlockCurrency;  // may be null
  bool _isRespinReady = false;
  // Outlives the collection of the reward, until the next RespinUnblocked or Reset replaces it.
  std::shared_ptr<const daily_spin::RespinData> _respinData;
};

}  // namespace qs::daily_spin
