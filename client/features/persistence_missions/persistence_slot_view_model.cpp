/*
 * Tells whether the payload's mission is a lab overdrive one by passing its pointer to the mission
 * extensions.
 */
#include "client/features/persistence_missions/persistence_slot_view_model.h"

#include "client/features/missions/mission_extensions.h"

namespace qs::persistence_missions {

bool PersistenceSlotViewModel::IsLabOverdrive() const {
  return missions::LabOverdriveMissionExtensions::IsPersistentLabOverdrive(Mission);
}

}  // namespace qs::persistence_missions
