/*
 * Declares the model behind the return bonus, which pays for reaching certain numbers of visits.
 * It listens to the bonus service and to the uncollected rewards and keeps the last result of
 * both, so that the plain getters only read fields. The cooldown is compared with the server's
 * time at each call, and IsWellConfigured checks the stored milestones.
 */
#pragma once

#include "api/bonuses/forward.h"
#include "base/container.h"
#include "base/time.h"
#include "client/core/wiring/model.h"
#include "client/features/daily_spin/daily_supreme_spin_return_bonus_model.h"

namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::bonuses {
class IBonusService;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::rewards {
class IUncollectedRewardsModel;
}

namespace qs::daily_spin {

class IDailySupremeSpinAnalyticsModel;

class DailySupremeSpinReturnBonusModel final : public Model, public IDailySupremeSpinReturnBonusModel {
 public:
  void Initialize() override;
  void Reset() override;

  bool IsInCooldownPeriod() const override;
  bool IsWellConfigured() const override;
  // The visits that the bonus reports, not a count of spins made here.
  int SpinCount() const override { return _spinCount; }
  std::vector<VisitMilestone> RewardPerSpinMilestone() const override { return _milestones; }
  // Entry i belongs to milestone i. The vector is refilled when a new bonus is read, so do not
  // keep iterators into it.
  const std::vector<float>& ProgressLevel() const override { return _progressLevel; }
  bool HasUncollectedRewards() const override { return !_uncollectedRewards.empty(); }
  const std::vector<std::shared_ptr<rewards::IUncollectedReward>>& UncollectedRewards() const override {
    return _uncollectedRewards;
  }

 private:
  void OnBonusDataUpdated();
  void SetBonus(api::bonuses::IDailyReturnBonus& bonus);
  void SetBonusAlarm(TimeSpan cooldown);
  void RefreshBonus();
  void GetUncollectedRewards();

  bonuses::IBonusService& _bonusService = Inject<bonuses::IBonusService>();
  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  IDailySupremeSpinAnalyticsModel& _analytics = Inject<IDailySupremeSpinAnalyticsModel>();

  int _spinCount = 0;
  // Worked out in server time when the bonus arrives, so compare it with server time alone.
  DateTime _nextSpinAvailableTime;
  std::vector<VisitMilestone> _milestones;  // the largest first
  std::vector<float> _progressLevel;        // of each milestone
  std::vector<std::shared_ptr<rewards::IUncollectedReward>> _uncollectedRewards;
};

}  // namespace qs::daily_spin
