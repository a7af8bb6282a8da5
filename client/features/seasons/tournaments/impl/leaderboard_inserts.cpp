/*
 * Joins the top of a leaderboard with the window of players around the local user, so that players
 * in both lists appear once.
 */
#include "client/features/seasons/tournaments/impl/leaderboard_inserts.h"

#include <algorithm>

namespace qs::seasons {

// With places 1 to 5 ranked and a window of 4 to 8, the window overwrites 4 and 5 and appends 6 to
// 8. If its first place isn't ranked, the whole window is appended.
void LeaderboardInserts::InsertLocalUsers(LeaderboardUsers& ranked, const LeaderboardUsers& window) {
  if (window.empty()) return;
  const LeaderboardUser& first = window.front();
  // Several players can share that place, and the window can begin with any of them.
  auto same =
      std::ranges::find_if(ranked, [&](const auto& each) { return each.Place == first.Place && each.Id == first.Id; });
  // The player may be missing from the ranked list though the place is there. The overlap then
  // starts at the first entry with that place.
  if (same == ranked.end()) same = std::ranges::find(ranked, first.Place, &LeaderboardUser::Place);
  const auto shared = std::min(ranked.end() - same, std::ssize(window));
  std::copy_n(window.begin(), shared, same);
  ranked.insert(ranked.end(), window.begin() + shared, window.end());
}

void LeaderboardInserts::InsertClosestTierLeaderboardUsers(LeaderboardUsers& closestTier,
                                                           const LeaderboardUsers& window, const LeaderboardUser& user,
                                                           const LeaderboardRewards& rewards) {
  // If the last reward ends at place 100, a user at 100 gets the window, while one at 101 is
  // appended alone. Testing for empty rewards first keeps back() valid.
  if (rewards.empty() || rewards.back().ToPlace >= user.Place) {
    InsertLocalUsers(closestTier, window);
  } else {
    closestTier.push_back(user);
  }
}

}  // namespace qs::seasons
