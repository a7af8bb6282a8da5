#pragma once

#include <memory>

namespace qs::seasons {

class ILeaderboardResult;

// What the player has reached in tournaments that are over.
class ILeaderboardPrizeCollectionHandlerModel {
 public:
  virtual ~ILeaderboardPrizeCollectionHandlerModel() = default;

  // None when there is nothing to show.
  virtual std::shared_ptr<ILeaderboardResult> GetLatestPendingTournamentResult() = 0;
};

}  // namespace qs::seasons
