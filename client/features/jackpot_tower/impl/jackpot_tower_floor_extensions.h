#pragma once

#include <memory>
#include <vector>

#include "api/reward_tower/forward.h"

namespace qs::jackpot_tower {

struct JackpotTowerFloorExtensions {
  using TowerFloor = std::shared_ptr<api::reward_tower::IFloor>;

  static bool IsJackpotFloor(api::reward_tower::IFloor& floor);
  static bool IsSuperJackpotFloor(api::reward_tower::IFloor& floor);
  static bool IsMegaJackpotFloor(api::reward_tower::IFloor& floor);
  // The next floor above this number with a jackpot of any kind, otherwise the top floor. Null if there are no floors.
  static TowerFloor NextJackpotFloor(const std::vector<TowerFloor>& floors, int currentFloor);
};

}  // namespace qs::jackpot_tower
