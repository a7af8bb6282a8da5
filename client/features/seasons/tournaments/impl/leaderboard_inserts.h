#pragma once

#include "client/features/seasons/tournaments/leaderboard.h"

namespace qs::seasons {

// Adds the rows around the player to a leaderboard.
struct LeaderboardInserts {
  // Where both lists have the same places, those of the window are newer.
  static void InsertLocalUsers(LeaderboardUsers& ranked, const LeaderboardUsers& window);
  // Beyond the rewarded places, only the player's own row is added.
  static void InsertClosestTierLeaderboardUsers(LeaderboardUsers& closestTier, const LeaderboardUsers& window,
                                                const LeaderboardUser& user, const LeaderboardRewards& rewards);
};

}  // namespace qs::seasons
