#pragma once

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::jackpots {

// Polls the jackpot values once every update interval: of one game while it is open, otherwise of all games.
class IJackpotUpdateService {
 public:
  virtual ~IJackpotUpdateService() = default;

  // Completes when the model has values, and polls once if it has none. Concurrent callers share one request, which
  // only the first caller's token can cancel.
  virtual Task<> Initialise(CancellationToken cancellation = {}) = 0;
  // These poll at once, unless polling is already running: then they only change what the next poll asks for.
  virtual void StartJackpotUpdatesForGame(int gameId) = 0;
  virtual void StartJackpotUpdatesForAllGames() = 0;
  virtual void StopJackpotUpdates() = 0;
};

}  // namespace qs::jackpots
