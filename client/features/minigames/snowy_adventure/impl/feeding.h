#pragma once

#include <cstdint>

#include "client/features/minigames/snowy_adventure/records.h"

namespace qs::snowy_adventure {

// The player feeds one candy with each tap. Once he pauses, they are traded together. The server's state can change
// while he feeds; the candies that he has already fed then stay fed, as far as the new state allows.
class Feeding {
 public:
  enum class Result {
    Fed,
    Refused,  // the milestone is full, or the last candy has just been fed
    NoCandy,
  };

  // The state includes the candies of all former batches.
  void SetState(std::int64_t balance, const MilestoneConfig* openMilestone);
  void SetBalance(std::int64_t balance);

  Result Feed();
  // For every frame. Returns the candies to trade when the player has paused for longer than `pause`, otherwise 0.
  int Advance(float seconds, float pause);

  // As the player sees them, with all that he has fed.
  std::int64_t Balance() const { return _balance - _batch; }
  std::int64_t MilestoneValue() const { return _milestoneValue + _batch; }
  bool IsMilestoneFull() const { return MilestoneValue() >= _milestoneMax; }

 private:
  std::int64_t _balance = 0;
  std::int64_t _milestoneValue = 0;
  std::int64_t _milestoneMax = 0;
  int _batch = 0;
  float _pause = 0;  // since the last tap
};

}  // namespace qs::snowy_adventure
