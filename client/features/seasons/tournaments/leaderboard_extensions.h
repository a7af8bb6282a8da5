#pragma once

#include <memory>
#include <vector>

#include "api/shared/forward.h"
#include "client/features/seasons/tournaments/leaderboard.h"

namespace qs::rewards {
class ITierRewardsModel;
}

namespace qs::seasons {

class ILeaderboardModel;

struct LeaderboardExtensions {
  using Entries = std::vector<std::shared_ptr<api::shared::ITournamentLeaderboardEntry>>;
  using PayoutTiers = std::vector<std::shared_ptr<api::shared::IPayoutTier>>;

  static LeaderboardUsers CreateLeaderboardUsers(const Entries& entries);
  // The player's own row, or null if the list lacks it. Others can have his place too, and the list can be older than
  // that place, so the account counts more.
  static const LeaderboardUser* FindOwn(const LeaderboardUsers& users, const LeaderboardUser& own);
  // Leaves out players without a rank.
  static LeaderboardUsers CreateUserLeaderboardUsers(const Entries& entries);
  static LeaderboardRewards CreatePossibleRewards(const PayoutTiers& tiers);

  // Returns 0 if there are no rewards.
  static int CalculateLastRewardedPlace(const LeaderboardRewards& rewards);
  static UserLeaderboardPosition CalculateUserLeaderboardPosition(const LeaderboardRewards& rewards,
                                                                  const LeaderboardUser& user, bool hasTierFive);
  // The player's position in the running tournament.
  static UserLeaderboardPosition CalculateUserLeaderboardPosition(ILeaderboardModel& leaderboard,
                                                                  const rewards::ITierRewardsModel& tiers);

  // The id under which the backend knows the prize.
  static int GetId(const api::shared::ITournamentWin& win);
};

}  // namespace qs::seasons
