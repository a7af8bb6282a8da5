/*
 * Declares the model of the wheel's prizes, cooldown and multipliers. It stores the last bonus
 * received and answers from that, so the getters do not call the bonus service; the cooldown is
 * compared with server time at each call.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/daily_spin/daily_supreme_spin_wheel_rewards_model.h"

namespace qs::app {
class IServerTimeProvider;
}
namespace qs::bonuses {
class IBonusService;
}
namespace qs::errors {
class IErrorReporter;
}

namespace qs::daily_spin {

class IDailySupremeSpinAnalyticsModel;

class DailySupremeSpinWheelRewardsModel final : public Model, public IDailySupremeSpinWheelRewardsModel {
 public:
  void Initialize() override;
  void Reset() override;

  DateTime NextSpinAvailableTime() const override { return _nextSpinAvailableTime; }
  bool IsInCooldownPeriod() const override;
  bool IsWellConfigured() const override;
  int BonusId() const override { return _bonusId; }
  const Prizes& WheelBonusPrizes() const override { return _prizes; }
  // The type is qualified because the method of the same name hides it in this class.
  const daily_spin::Multipliers& Multipliers() const override { return _multipliers; }
  void SetMultipliers(daily_spin::Multipliers multipliers) override;
  // A position in Multipliers(), or -1 for an unknown id. It holds only until the multipliers are
  // next set or reset.
  int GetIndexOfMultiplier(int multiplierId) const override;

 private:
  static constexpr int NumberOfRewards = 18;
  static constexpr const char* JackpotSegment = "daily_wheel_jackpot";

  void OnBonusDataUpdated();

  bonuses::IBonusService& _bonusService = Inject<bonuses::IBonusService>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  IDailySupremeSpinAnalyticsModel& _analytics = Inject<IDailySupremeSpinAnalyticsModel>();

  int _bonusId = 0;
  Prizes _prizes;
  DateTime _nextSpinAvailableTime;
  daily_spin::Multipliers _multipliers;
};

}  // namespace qs::daily_spin
