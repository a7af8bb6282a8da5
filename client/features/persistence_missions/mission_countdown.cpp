/*
 * Gives the lab-overdrive mission the end time of its event. Both the mission's display type and
 * an active event are needed, and the result is also empty if the event has no data or no end
 * time.
 */
#include "client/features/persistence_missions/mission_countdown.h"

#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/mission_display_type.h"

namespace qs::persistence_missions {

std::optional<DateTime> EndOfLabOverdrive(const missions::Mission& mission,
                                          const collectables::ILabOverdriveModel& labOverdrive) {
  if (mission.DisplayType != missions::MissionDisplayType::PersistentLabOverdrive ||
      labOverdrive.State() != collectables::LabOverdriveState::Active) {
    return {};
  }
  const auto event = labOverdrive.LabEventData();
  return event ? event->EndTime : std::nullopt;
}

}  // namespace qs::persistence_missions
