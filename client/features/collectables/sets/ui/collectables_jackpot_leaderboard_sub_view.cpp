/*
 * Fills the leaderboard with a fixed number of rows, winners first and vacant places after them.
 */
#include "client/features/collectables/sets/ui/collectables_jackpot_leaderboard_sub_view.h"

#include "api/collectables/records.h"

namespace qs::collectables {

void CollectablesJackpotLeaderboardSubView::SetupView(const CollectablesJackpotLeaderboard& leaderboard) {
  // Three winners give three filled rows and seven vacant ones; winners after the tenth are not
  // shown.
  for (int place = 0; place < LeaderboardEntryLimit; ++place) {
    // Each call adds its rows to the parent, so set the view up once.
    auto& row = ItemTemplate.Create(ItemParent.Get());
    if (place < std::ssize(leaderboard.Items)) {
      const auto& winner = *leaderboard.Items[place];
      row.SetupView({.PlayerName = winner.Name,
                     .PlayerRank = winner.Rank,
                     .RealPlayer = true,
                     .CurrentPlayer = winner.Rank == leaderboard.CurrentPlayerRank});
    } else {
      // Place counts from 0, so index 3 becomes rank 4.
      row.SetupView({.PlayerName = "VIEW:COLLECTABLESJACKPOTCARDS_LEADERBOARD_VACANT", .PlayerRank = place + 1});
    }
  }
}

}  // namespace qs::collectables
