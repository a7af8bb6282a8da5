#pragma once

#include <cstdint>
#include <memory>

#include "base/event.h"
#include "base/task.h"

namespace qs::daily_spin {

class DailySupremeSpinCollectedReward;
struct SupremeSpinTutorialConfiguration;

// The daily wheel: one free spin a day, and after it the offer to buy a spin of the supreme wheel, which multiplies the
// coins.
class IDailySupremeSpinModel {
 public:
  // The backend's clock may be behind the client's: a wait that it announces counts this much longer.
  static constexpr int ServerCooldownDelaySeconds = 5;

  virtual ~IDailySupremeSpinModel() = default;

  Event<bool> DailySpinAvailableUpdated;  // raised after every evaluation, even if the value is the same
  Event<const SupremeSpinTutorialConfiguration&> SupremeSpinTutorialUpdated;

  // Whether the feature is on for this player.
  virtual bool IsDailySpinAvailable() const = 0;
  virtual bool IsInCooldownPeriod() const = 0;
  // Whether to offer the wheel, because a free spin is due. Once the popup has opened for one, this is false until a
  // restart or until it opens during a cooldown.
  virtual bool IsSpinReady() const = 0;
  virtual bool IsMultiplierPurchaseAvailable() const = 0;

  // Null before the first spin.
  virtual const std::shared_ptr<DailySupremeSpinCollectedReward>& CollectedReward() const = 0;
  virtual void SetCollectedReward(std::shared_ptr<DailySupremeSpinCollectedReward> reward) = 0;
  virtual bool CanShowReturnBonusReward() const = 0;

  // Starts to fetch the supreme wheel's multipliers.
  virtual void Startup() = 0;
  // Takes the free spin. The result is the index of the winning segment; the rest is in CollectedReward. The action is
  // called after each step in which the player collects a part of the reward.
  virtual Task<int> CollectDailySpin(Action onStepCollected) = 0;
  // The popup was opened.
  virtual void UpdateViewNeedsToShown(bool isShown) = 0;

  // Takes the multiplier that a purchase has unlocked. Returns false if the wheel has no such multiplier.
  virtual bool TrySetMultiplier(int multiplierId) = 0;
  // Tells the odds of the supreme wheel, which must be known wherever it is on offer.
  virtual void PublishOdds() = 0;
  // The multiplier of the last purchase.
  virtual std::int64_t GetMultiplierValue() const = 0;
};

}  // namespace qs::daily_spin
