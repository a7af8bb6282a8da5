#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/event.h"
#include "client/features/rewards/reward_types.h"

namespace qs::api::bonuses {
struct DailyReturnBonus;
struct SpinWheelBonus;
}  // namespace qs::api::bonuses

namespace qs::daily_spin {

enum class CollectedState { None, DailySpin, ReturnBonus, FailedToCollect };

// The outcome of one spin of the daily wheel. The popups that hand out its parts report each step here, and the
// wheel's popup is then called back. Always held by std::shared_ptr.
class DailySupremeSpinCollectedReward {
 public:
  using Rewards = std::vector<std::shared_ptr<rewards::IReward>>;

  // Throws if the selected prize is not on the wheel.
  DailySupremeSpinCollectedReward(const api::bonuses::DailyReturnBonus& returnBonus,
                                  const api::bonuses::SpinWheelBonus& wheel, Action onStepCollected);
  // For a respin, which has no return bonus.
  DailySupremeSpinCollectedReward(std::int64_t coins, std::int64_t maxMultipliedReward, Action onStepCollected);

  std::int64_t CoinSpinReward = 0;
  std::shared_ptr<void> Withheld;  // keeps these coins out of the counters until the player collects them or leaves
  std::optional<std::string> ReturnBonusId;
  Rewards ReturnBonusRewards;            // what the return bonus has granted
  std::int64_t MaxMultipliedReward = 0;  // the most that the supreme wheel can make of the coins
  std::int64_t Multiplier = 0;           // valid only if IsSupremeSpin
  bool IsSupremeSpin = false;            // whether the supreme wheel was spun

  CollectedState State() const { return _state; }
  bool CanShowReturnBonusReward() const { return !ReturnBonusRewards.empty() && _state == CollectedState::DailySpin; }

  void CoinSpinRewardCollected() { Report(CollectedState::DailySpin); }
  void ReturnBonusRevealed() { Report(CollectedState::ReturnBonus); }
  void ReturnBonusRevealedFailed() { Report(CollectedState::FailedToCollect); }

 private:
  void Report(CollectedState state) {
    _state = state;
    _onStepCollected();
  }

  const Action _onStepCollected;
  CollectedState _state = CollectedState::None;
};

}  // namespace qs::daily_spin
