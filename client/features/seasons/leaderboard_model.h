#pragma once

#include "base/event.h"

namespace qs::seasons {

// The tournament that is running.
class ILeaderboardModel {
 public:
  virtual ~ILeaderboardModel() = default;

  Event<> LeaderboardStarted;

  virtual bool HasNewLeaderboardStarted() const = 0;  // false once the player has been told
};

}  // namespace qs::seasons
