/*
 * Tells the kinds of jackpot floor apart by their exact asset id and finds the next one above a
 * given floor.
 */
#include "client/features/jackpot_tower/impl/jackpot_tower_floor_extensions.h"

#include "api/reward_tower/records.h"

namespace qs::jackpot_tower {

bool JackpotTowerFloorExtensions::IsJackpotFloor(api::reward_tower::IFloor& floor) {
  return floor.AssetId == "jackpot_floor";
}
bool JackpotTowerFloorExtensions::IsSuperJackpotFloor(api::reward_tower::IFloor& floor) {
  return floor.AssetId == "super_jackpot_floor";
}
bool JackpotTowerFloorExtensions::IsMegaJackpotFloor(api::reward_tower::IFloor& floor) {
  return floor.AssetId == "mega_jackpot_floor";
}

JackpotTowerFloorExtensions::TowerFloor JackpotTowerFloorExtensions::NextJackpotFloor(
    const std::vector<TowerFloor>& floors, int currentFloor) {
  // Returns the first match in list order, which is the nearest only if the floors ascend by
  // number. From floor 5, with jackpots on 5 and 10, the result is 10.
  for (const auto& each : floors) {
    if (each->Number <= currentFloor) continue;
    if (IsJackpotFloor(*each) || IsSuperJackpotFloor(*each) || IsMegaJackpotFloor(*each)) return each;
  }
  // Above the last jackpot this is the last floor of the list, which may be the current floor
  // itself.
  return floors.empty() ? nullptr : floors.back();
}

}  // namespace qs::jackpot_tower
