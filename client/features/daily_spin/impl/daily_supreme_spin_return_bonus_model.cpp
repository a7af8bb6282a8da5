/*
 * Turns the daily return bonus into visits, milestones, bar levels and a time for the next spin.
 * An update that carries the bonus goes through SetBonus, then the uncollected rewards are
 * filtered again, a badly configured bonus is reported, and DailySpinUpdated tells the listeners.
 * If there is a cooldown, an alarm asks the service for fresh bonuses at its end, which leads back
 * to the same update.
 */
#include "client/features/daily_spin/impl/daily_supreme_spin_return_bonus_model.h"

#include <algorithm>

#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/bonuses/bonus_type.h"
#include "client/features/daily_spin/impl/bonus_reading.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"

namespace qs::daily_spin {
namespace {

// How full the bar of a run of visits is. Start and end are the run's first and last visit.
float ProgressOfRun(std::int64_t start, std::int64_t end, std::int64_t visits) {
  if (end < visits) return 1;
  if (visits < start) return 0;
  // Both ends count, hence the + 1. For a run from 8 to 14, visit 10 gives 3 / 7 and visit 14
  // gives 7 / 7.
  return static_cast<float>(visits - start + 1) / static_cast<float>(end - start + 1);
}

}  // namespace

void DailySupremeSpinReturnBonusModel::Initialize() {
  _bonusService.BonusDataUpdated += {this, &DailySupremeSpinReturnBonusModel::OnBonusDataUpdated};
  _rewards.Updated += {this, &DailySupremeSpinReturnBonusModel::GetUncollectedRewards};
}

void DailySupremeSpinReturnBonusModel::Reset() {
  _spinCount = 0;
  _nextSpinAvailableTime = {};
  _milestones.clear();
  _progressLevel.clear();
  _uncollectedRewards.clear();
  // Otherwise the alarm could still ask for bonuses after the reset.
  _timeManager.RemoveAlarm({this, &DailySupremeSpinReturnBonusModel::RefreshBonus});
}

void DailySupremeSpinReturnBonusModel::OnBonusDataUpdated() {
  const auto bonus =
      _bonusService.GetBonusWithType<api::bonuses::IDailyReturnBonus>(bonuses::BonusSubTypes::DefaultBonusSubType);
  if (bonus) {
    SetBonus(*bonus);
    GetUncollectedRewards();
    if (!IsWellConfigured()) ReportIncorrectBonus(*bonus, _errorReporter, _analytics);
  }
  // Raised without a bonus too; the former values then stay.
  DailySpinUpdated();
}

void DailySupremeSpinReturnBonusModel::SetBonus(api::bonuses::IDailyReturnBonus& bonus) {
  _spinCount = bonus.Visits;
  const TimeSpan cooldown = CooldownOf(bonus);
  _nextSpinAvailableTime = _serverTime.Time().Now() + cooldown;
  SetBonusAlarm(cooldown);

  // A copy, so that the bonus keeps its tiers for the report that may follow.
  auto tiers = bonus.Tiers;
  // Must come first, as the sort and the loop read both values unchecked.
  std::erase_if(tiers, [](const auto& each) { return !each->End || !each->LastDayRewards; });
  // Ends of 7, 30 and 14 become 30, 14 and 7. IsWellConfigured relies on the largest being in
  // front.
  std::ranges::stable_sort(tiers, std::ranges::greater(), [](const auto& each) { return *each->End; });
  _milestones.clear();
  _progressLevel.clear();
  for (const auto& each : tiers) {
    _milestones.emplace_back(static_cast<int>(*each->End), *each->LastDayRewards);
    _progressLevel.push_back(ProgressOfRun(each->Start, *each->End, _spinCount));
  }
}

void DailySupremeSpinReturnBonusModel::SetBonusAlarm(TimeSpan cooldown) {
  const Action refresh(this, &DailySupremeSpinReturnBonusModel::RefreshBonus);
  // At most one alarm is left, however often the bonus is updated.
  _timeManager.RemoveAlarm(refresh);
  if (cooldown > TimeSpan()) _timeManager.AddAlarm(cooldown, refresh);
}

// The answer arrives through BonusDataUpdated.
void DailySupremeSpinReturnBonusModel::RefreshBonus() { _bonusService.RefreshBonuses().Ignore(); }

void DailySupremeSpinReturnBonusModel::GetUncollectedRewards() {
  _uncollectedRewards = rewards::UncollectedRewardsUtilities::FilterBySourceTypes(
                            _rewards.UncollectedRewards(), {rewards::RewardSourceType::DailyBonus})
                            .ToVector();
}

bool DailySupremeSpinReturnBonusModel::IsInCooldownPeriod() const {
  return _nextSpinAvailableTime > _serverTime.Time().Now();
}

bool DailySupremeSpinReturnBonusModel::IsWellConfigured() const {
  const auto paysPacks = [](const VisitMilestone& each) {
    return !each.second.empty() && std::ranges::all_of(each.second, [](const auto& reward) {
      return rewards::TypeOf(reward) == rewards::RewardType::RewardPack;
    });
  };
  // The visits must not have passed the last milestone: with the largest end at 30, 30 visits are
  // fine and 31 are not.
  return !_milestones.empty() && std::ranges::all_of(_milestones, paysPacks) && _milestones.front().first >= _spinCount;
}

}  // namespace qs::daily_spin
