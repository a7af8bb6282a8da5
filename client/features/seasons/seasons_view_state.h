#pragma once

namespace qs::seasons {

// The tabs of the seasons screen.
enum class SeasonsViewState {
  None,
  Rewards,
  Missions,
  SeasonalChallenges,
  Leaderboard,
  SpecialMissions,
  BoltOnMissions
};

}  // namespace qs::seasons
