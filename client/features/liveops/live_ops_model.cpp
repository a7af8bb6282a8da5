#include "client/features/liveops/live_ops_model.h"

#include <algorithm>

#include "client/features/liveops/live_ops_active_event.h"

namespace qs::liveops {

std::shared_ptr<LiveOpsActiveEvent> ILiveOpsModel::GetValidEventByInternalName(
    const std::string& eventInternalName) const {
  const EventList* events = ActiveEvents();
  if (!events || ValidateEvent(eventInternalName) != EventValidationType::Ok) return nullptr;
  const auto found = std::ranges::find(*events, eventInternalName, &LiveOpsActiveEvent::InternalName);
  return found == events->end() ? nullptr : *found;
}

}  // namespace qs::liveops
