#pragma once

#include <utility>

#include "base/completion_source.h"
#include "client/features/daily_spin/daily_supreme_spin_collected_reward.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"

namespace qs::daily_spin {

// The test sets the values. At first the feature is off.
class FakeDailySupremeSpinModel : public IDailySupremeSpinModel {
 public:
  bool IsAvailable = false;
  bool IsCoolingDown = false;
  bool IsReady = false;
  bool IsSupremeWheelOnOffer = false;
  std::shared_ptr<DailySupremeSpinCollectedReward> Reward;
  std::int64_t Multiplier = 0;  // of the only multiplier that the wheel knows; 0 if it knows none
  CompletionSource<int> Spin;   // the test completes it with the winning segment

  bool IsDailySpinAvailable() const override { return IsAvailable; }
  bool IsInCooldownPeriod() const override { return IsCoolingDown; }
  bool IsSpinReady() const override { return IsReady; }
  bool IsMultiplierPurchaseAvailable() const override { return IsSupremeWheelOnOffer; }
  const std::shared_ptr<DailySupremeSpinCollectedReward>& CollectedReward() const override { return Reward; }
  void SetCollectedReward(std::shared_ptr<DailySupremeSpinCollectedReward> reward) override {
    Reward = std::move(reward);
  }
  bool CanShowReturnBonusReward() const override { return Reward && Reward->CanShowReturnBonusReward(); }
  void Startup() override {}
  Task<int> CollectDailySpin(Action) override { return Spin.GetTask(); }
  void UpdateViewNeedsToShown(bool) override {}
  bool TrySetMultiplier(int) override { return Multiplier != 0; }
  void PublishOdds() override {}
  std::int64_t GetMultiplierValue() const override { return Multiplier; }
};

}  // namespace qs::daily_spin
