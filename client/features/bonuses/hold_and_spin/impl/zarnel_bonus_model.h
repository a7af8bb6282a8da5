/*
 * Declares the model behind the zarnel bonus views, which publishes its state through bindable
 * properties. Records arrive in OnBonus, alarms in OnBonusReady and OnPriceStep, and both kinds of
 * input end in the same bonus data. A caller brackets a collection with BeginCollection and
 * EndCollection.
 */
#pragma once

#include "api/bonuses/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/bonuses/zarnel_bonus_model.h"

namespace qs::app {
class IFeatureFlagsModel;
class ITimeManager;
}  // namespace qs::app

namespace qs::bonuses {

class IZarnelBonusService;

// Counts a bonus as soon as its wait is over, and then asks the backend, whose record replaces that guess.
class ZarnelBonusModel final : public Model, public IZarnelBonusModel {
 public:
  using LimitStatus = ZarnelBonusModelStackLimitStatus;

  ZarnelBonusModel();
  void Reset() override;

  collections::IBindableProperty<std::shared_ptr<StackedTimedBonusData>>& BonusData() override { return _bonusData; }
  collections::IBindableProperty<bool>& IsCollectionInProgress() override { return _isCollectionInProgress; }
  collections::IBindableProperty<std::int64_t>& StackCount() override { return _stackCount; }
  // Unlike the other properties, this one can be set by its users.
  collections::IMutableBindableProperty<LimitStatus>& StackLimitStatus() override { return _stackLimitStatus; }
  bool IsStackFull() const override;
  void IncrementStackCount(int count) override;

  Task<std::shared_ptr<const ZarnelBonusCollectionResult>> BeginCollection() override;
  // The caller must also call this after a failed collection, or the flag stays set.
  void EndCollection() override { _isCollectionInProgress.Set(false); }

  TimeSpan TimeToNextReward() const override;
  bool IsDiamondTradeEnabled() const override;
  std::int64_t GetUnlockBonusDiamondValue() const override;
  Task<> SkipBonusCooldownTime() override;

 private:
  void OnBonus(std::shared_ptr<api::bonuses::IZarnelBonus> bonus);
  void SetBonusData(std::shared_ptr<StackedTimedBonusData> data);
  void OnBonusReady() { IncrementStackCount(1); }
  void OnPriceStep();
  // Returns the price of now, and sets an alarm for the next one.
  std::int64_t FollowPrice(DateTime expirationDate);

  // The injected references are initialised before the constructor's body runs, which already uses
  // them.
  IZarnelBonusService& _bonusService = Inject<IZarnelBonusService>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();

  collections::MutableBindableProperty<std::shared_ptr<StackedTimedBonusData>> _bonusData;
  collections::MutableBindableProperty<bool> _isCollectionInProgress;
  // Derived from the bonus data, and zero without it. Change it only through SetBonusData, or the
  // two drift apart.
  collections::MutableBindableProperty<std::int64_t> _stackCount;
  collections::MutableBindableProperty<LimitStatus> _stackLimitStatus{LimitStatus::LimitIsNotReached};
  // The last record from the backend, unchanged by raised counts; it serves to recognise a
  // repeated record and to answer IsStackFull.
  std::shared_ptr<api::bonuses::IZarnelBonus> _previousBonus;
};

}  // namespace qs::bonuses
