#pragma once

#include <memory>

namespace qs::seasons {

class ILeaderboardResult;

// The player's results in finished tournaments.
class ILeaderboardPrizeCollectionHandlerModel {
 public:
  virtual ~ILeaderboardPrizeCollectionHandlerModel() = default;

  // Returns null if there is nothing to show.
  virtual std::shared_ptr<ILeaderboardResult> GetLatestPendingTournamentResult() = 0;
};

}  // namespace qs::seasons
