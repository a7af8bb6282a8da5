/*
 * Lists the composition steps of the mission timers: the chase model is bound to its interface,
 * the timed objectives model to its own class.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/missions/timers/impl/mission_chase_model.h"
#include "client/features/missions/timers/impl/mission_timed_objectives_model.h"

namespace qs::missions {
namespace {

const CompositionStep kSteps[] = {
    {"MissionChaseModel", BindModel<IMissionChaseModel, MissionChaseModel>},
    {"MissionTimedObjectivesModel", BindModel<MissionTimedObjectivesModel, MissionTimedObjectivesModel>},
};

}  // namespace
}  // namespace qs::missions
