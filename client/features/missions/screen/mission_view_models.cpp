/*
 * Tells whether the missions screen has anything to list, and releases what its records hold.
 */
#include "client/features/missions/screen/mission_view_models.h"

namespace qs::missions {

bool MissionsViewModel::HasActiveMissions() const {
  // An expired chase counts just while diamonds can revive it; without that offer there is nothing
  // to play.
  return !ActiveObjectives.empty() || PremiumMission || MissionChase ||
         (ExpiredMissionChase && ExpiredMissionChase->IsDiamondTradeAvailable());
}

void MissionsViewModel::Dispose() const {
  for (const auto& each : ActiveObjectives) each->Dispose();
  for (const auto& each : PersistenceMissions) each.Dispose();
  if (FrenzyMission) FrenzyMission->Dispose();
  if (MissionChase) MissionChase->Dispose();
  if (PremiumMission) PremiumMission->Dispose();
}

}  // namespace qs::missions
