#pragma once

#include <memory>
#include <vector>

#include "base/event.h"
#include "base/task.h"

namespace qs::seasons {

struct BattlePass;

// The player's battle passes.
class IBattlePassesModel {
 public:
  virtual ~IBattlePassesModel() = default;

  Event<> BattlePassNewStarscapesRankReached;
  Event<> BattlePassNewTutorialLevelReached;

  // In the order in which they first arrived. Empty until GetStatus or the first push.
  virtual const std::vector<std::shared_ptr<BattlePass>>& BattlePasses() const = 0;
  // Whether the last push about the star map's pass unlocked a tier. GetStatus clears it.
  virtual bool IsRankLevelUp() const = 0;

  // Fetches all passes for a screen.
  virtual Task<> GetStatus() = 0;
  // The same, but keeps IsRankLevelUp for the popup that is still to come.
  virtual Task<> Refresh() = 0;
  // Returns null if the player has none.
  virtual std::shared_ptr<BattlePass> GetTutorialV4Battlepass() const = 0;
};

}  // namespace qs::seasons
