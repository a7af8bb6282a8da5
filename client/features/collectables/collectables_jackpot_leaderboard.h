#pragma once

#include <memory>
#include <vector>

#include "api/collectables/forward.h"

namespace qs::collectables {

class CollectablesManager;

// The players who completed the jackpot set first.
struct CollectablesJackpotLeaderboard {
  // Empty if the current album has no jackpot set.
  static CollectablesJackpotLeaderboard Of(const CollectablesManager& data);

  bool IsCurrentPlayerInLeaderboard() const { return CurrentPlayerRank > 0; }

  std::vector<std::shared_ptr<api::collectables::ISpecialRewardsLeaderboardItem>> Items;
  int CurrentPlayerRank = 0;       // 0 if he has not completed it
  int LeaderboardPlayerLimit = 0;  // how many players can win
};

}  // namespace qs::collectables
