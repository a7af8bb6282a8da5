#pragma once

#include <cstdint>
#include <memory>

#include "api/shared/forward.h"
#include "base/task.h"
#include "client/features/seasons/tournaments/leaderboard.h"

namespace qs::seasons {

// A finished tournament, as its popup shows it.
struct LeaderboardResult {
  bool IsInRewardedPlace() const {
    return Position == UserLeaderboardPosition::InTier5AndInTop100 ||
           Position == UserLeaderboardPosition::InTier5AndNotTop100;
  }
  bool HasWinToCollect() const { return TournamentWin && IsInRewardedPlace(); }

  LeaderboardUsers TopLeaderboardUsers;  // at least three
  LeaderboardUsers ClosestTierLeaderboardUsers;
  LeaderboardRewards PossibleRewards;
  LeaderboardUser User;
  UserLeaderboardPosition Position = UserLeaderboardPosition::NotInTier5;
  std::shared_ptr<api::shared::ITournamentWin> TournamentWin;  // null if the player has won nothing
  std::int64_t Prize = 0;
};

// The player's results in finished tournaments.
class ILeaderboardPrizeCollectionHandlerModel {
 public:
  virtual ~ILeaderboardPrizeCollectionHandlerModel() = default;

  // The oldest prize that is not collected, else the player's last group. Null if there is nothing to show.
  virtual std::shared_ptr<LeaderboardResult> GetLatestPendingTournamentResult() = 0;
  virtual Task<> CollectWin(std::shared_ptr<api::shared::ITournamentWin> win) = 0;
  // The player has seen the result of his last group.
  virtual void ResetPreviousTournamentResults() = 0;
};

}  // namespace qs::seasons
