/*
 * Keeps the milestone rewards of the last season that are yet to be collected, and decides when
 * they may be offered. Each change of the uncollected rewards leads to a new search. If a delay is
 * set and the new season has not been seen, the result is dropped and an alarm set, which later
 * starts the same search again. While _nextTry holds that alarm, other updates return at once.
 */
#include "client/features/seasons/turnover/impl/season_end_uncollected_rewards_model.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "api/shared/records.h"
#include "client/core/app/alarm_scheduler.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/feature_setting.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/seasons/season_model.h"

namespace qs::seasons {

void SeasonEndUncollectedRewardsModel::Initialize() {
  _uncollectedRewards.Updated += {this, &SeasonEndUncollectedRewardsModel::UpdateAvailableSeasonEndUncollectedRewards};
}

void SeasonEndUncollectedRewardsModel::Reset() {
  _rewards.clear();
  CancelAlarm();
}

void SeasonEndUncollectedRewardsModel::UpdateAvailableSeasonEndUncollectedRewards() {
  // Updates during the wait are not lost, as the alarm searches the whole list afresh.
  if (!IsFeatureEnabled() || _nextTry) return;
  const auto season = _seasons.CurrentSeason().Value();
  std::vector<std::shared_ptr<api::shared::IUncollectedReward>> found;
  if (season) {
    std::ranges::copy_if(_uncollectedRewards.UncollectedRewards(), std::back_inserter(found), [](const auto& each) {
      return each->Source == api::shared::RewardSourceType::ZarnelMilestonePrevSeason && !each->Collected;
    });
  }
  // Something can be found only with a season, so season is not null where it is read here. With a
  // delay of 5 the next try comes after 5 seconds, and after 5 more if the season is still unseen.
  if (!found.empty() && Delay() > TimeSpan() && !season->IsPopUpSeen) {
    _nextTry = _alarms.ScheduleAlarm(Delay(), {this, &SeasonEndUncollectedRewardsModel::OnAlarm});
    return;
  }
  _rewards = std::move(found);
}

void SeasonEndUncollectedRewardsModel::ConsumeSeasonEndRewards(
    const std::vector<std::shared_ptr<api::shared::IUncollectedReward>>& offered) {
  // Compares ids and not pointers, as an update may have replaced the list since: with 3 and 4
  // waiting and 3 offered, 4 stays.
  std::erase_if(_rewards, [&](const auto& waiting) {
    return std::ranges::any_of(
        offered, [&](const auto& each) { return each->UncollectedRewardId == waiting->UncollectedRewardId; });
  });
}

TimeSpan SeasonEndUncollectedRewardsModel::Delay() const {
  const auto setting = _flags.GetSetting<app::SeasonEndUncollectedRewardSetting>();
  return setting ? TimeSpan::FromSeconds(setting->Delay) : TimeSpan();
}

void SeasonEndUncollectedRewardsModel::CancelAlarm() {
  // Empties the field before cancelling, so a second call finds null and does nothing.
  if (const auto alarm = std::exchange(_nextTry, nullptr)) alarm->Cancel();
}

void SeasonEndUncollectedRewardsModel::OnAlarm() {
  // Has to come first: with _nextTry still set, the update would return at once.
  _nextTry.reset();
  UpdateAvailableSeasonEndUncollectedRewards();
}

}  // namespace qs::seasons
