/*
 * Holds the rules of the seasons screen as functions without state: which tab a state opens, how
 * full the tier bar is and how much season time is left. They work only on their arguments, and
 * the current time is one of them.
 */
#include "client/features/seasons/hub/ui/seasons_screen_rules.h"

#include <algorithm>

#include "client/features/rewards/tiers/reward_tier.h"
#include "client/features/seasons/season_info.h"

namespace qs::seasons {

SeasonsViewState GetTab(app::UIState state) {
  switch (state) {
    case app::UIState::Missions:
      return SeasonsViewState::Missions;
    case app::UIState::BoltOnMissions:
      return SeasonsViewState::BoltOnMissions;
    case app::UIState::SpecialMissions:
      return SeasonsViewState::SpecialMissions;
    case app::UIState::Rewards:
      return SeasonsViewState::Rewards;
    case app::UIState::Leaderboard:
      return SeasonsViewState::Leaderboard;
    case app::UIState::SeasonalChallenges:
      return SeasonsViewState::SeasonalChallenges;
    // No tab is created for None, so the view finds no content for it.
    default:
      return SeasonsViewState::None;
  }
}

float GetProgressToNextTier(const rewards::RewardTier& tier, std::int64_t zarnelBalance) {
  // The last milestone sets the goal for the whole tier. A tier without milestones has a goal of 0
  // and counts as complete, which also avoids a division by zero.
  const std::int64_t required = tier.Milestones.empty() ? 0 : tier.Milestones.back()->RequiredQSPoints;
  if (required <= 0) return 1;
  // A balance of 150 out of 200 gives 0.75, and 250 is capped at 1.
  return std::min(1.0f, static_cast<float>(static_cast<double>(zarnelBalance) / static_cast<double>(required)));
}

std::optional<TimeSpan> GetTimeLeft(const SeasonInfo& season, DateTime now) {
  const TimeSpan left = season.EndOfSeasonTime - now;
  // After the end, `left` is negative and `-left` is the time since then. With a lock of 5 hours,
  // 2 hours after the end gives nullopt, while 6 hours after it gives -6 hours.
  const bool isLocked = season.IsSpinLocked && left < TimeSpan() && -left < season.SpinLockedTimeLeft;
  return isLocked ? std::nullopt : std::optional(left);
}

}  // namespace qs::seasons
