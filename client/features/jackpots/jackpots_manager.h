#pragma once

#include "base/task.h"

namespace qs::jackpots {

// Starts the jackpots, connects them to the games catalogue, and queues a notification for each win of another player.
class IJackpotsManager {
 public:
  virtual ~IJackpotsManager() = default;

  // Completes when the catalogue and the first values are loaded and all games are being polled.
  virtual Task<> Initialise() = 0;
};

}  // namespace qs::jackpots
