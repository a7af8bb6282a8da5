#include "client/features/missions/progress_pack/impl/mission_progress_pack_journey_model.h"

#include <algorithm>

#include "api/journeys/records.h"
#include "base/promise_bridge.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/features/tutorials/journeys_service.h"

namespace qs::missions {
namespace {

constexpr const char* kReminderJourney = "mission_pack_reminder";
constexpr const char* kReminderStep = "reminder_seen";

}  // namespace

void MissionProgressPackJourneyModel::Startup() { _journey = _journeysModel.GetJourney(kReminderJourney); }

bool MissionProgressPackJourneyModel::CanExpiresSoonPopupBeShown() const { return _journey && !_journey->Completed; }

// The reminder covers the lobby while it waits, so there is no second one before the next start, even after a failure.
Task<> MissionProgressPackJourneyModel::SetExpireSoonPopupShown(CancellationToken token) {
  _journey.reset();
  const auto journeys = co_await ToTask(_journeysService.FinishJourney(kReminderJourney, kReminderStep), token);
  const auto found = std::ranges::find(journeys, kReminderJourney, [](const auto& each) { return each->InternalName; });
  _journey = found == journeys.end() ? nullptr : *found;
}

}  // namespace qs::missions
