#pragma once

namespace qs::seasons {

// The tournament that is running.
class ILeaderboardModel {
 public:
  virtual ~ILeaderboardModel() = default;

  virtual bool HasNewLeaderboardStarted() const = 0;  // and the player was not told yet
};

}  // namespace qs::seasons
