#include "client/features/seasons/tournaments/impl/leaderboard_inserts.h"

#include <algorithm>

namespace qs::seasons {

void LeaderboardInserts::InsertLocalUsers(LeaderboardUsers& ranked, const LeaderboardUsers& window) {
  if (window.empty()) return;
  const auto appendFrom = [&](auto first) { ranked.insert(ranked.end(), first, window.end()); };
  const auto same = std::ranges::find(ranked, window.front().Place, &LeaderboardUser::Place);
  if (same == ranked.end()) return appendFrom(window.begin());

  const int lastPlace = ranked.back().Place;
  std::copy_n(window.begin(), std::min<std::ptrdiff_t>(ranked.end() - same, std::ssize(window)), same);
  if (window.back().Place <= lastPlace) return;
  const auto last = std::ranges::find(window, lastPlace, &LeaderboardUser::Place);
  appendFrom(last == window.end() ? window.begin() : last + 1);
}

void LeaderboardInserts::InsertClosestTierLeaderboardUsers(LeaderboardUsers& closestTier,
                                                           const LeaderboardUsers& window, const LeaderboardUser& user,
                                                           const LeaderboardRewards& rewards) {
  if (rewards.empty() || rewards.back().ToPlace >= user.Place) {
    InsertLocalUsers(closestTier, window);
  } else {
    closestTier.push_back(user);
  }
}

}  // namespace qs::seasons
