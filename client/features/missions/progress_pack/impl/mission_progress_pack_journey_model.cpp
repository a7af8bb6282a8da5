#include "client/features/missions/progress_pack/impl/mission_progress_pack_journey_model.h"

#include "api/journeys/records.h"
#include "base/promise_bridge.h"
#include "client/features/tutorials/journeys_model.h"

namespace qs::missions {
namespace {

constexpr const char* kReminderJourney = "mission_pack_reminder";

}  // namespace

void MissionProgressPackJourneyModel::Startup() { _journey = _journeysModel.GetJourney(kReminderJourney); }

bool MissionProgressPackJourneyModel::CanExpiresSoonPopupBeShown() const { return _journey && !_journey->Completed; }

// The reminder covers the lobby while it waits, so there is no second one before the next start, even after a failure.
Task<> MissionProgressPackJourneyModel::SetExpireSoonPopupShown(CancellationToken token) {
  _journey.reset();
  co_await ToTask(_journeysModel.AdvanceFinalStepAndEndJourney(kReminderJourney), token);
}

}  // namespace qs::missions
