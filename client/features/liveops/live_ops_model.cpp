/*
 * Looks up events by internal name in the list that the implementation of ILiveOpsModel supplies,
 * either as they are or only once ValidateEvent has accepted the name.
 */
#include "client/features/liveops/live_ops_model.h"

#include <algorithm>

#include "client/features/liveops/live_ops_active_event.h"

namespace qs::liveops {

std::shared_ptr<LiveOpsActiveEvent> ILiveOpsModel::GetEventByInternalName(const std::string& eventInternalName) const {
  const auto events = ActiveEvents();
  if (!events) return nullptr;
  // If two events share a name, the first in the list is returned.
  const auto found = std::ranges::find(*events, eventInternalName, &LiveOpsActiveEvent::InternalName);
  return found == events->end() ? nullptr : *found;
}

std::shared_ptr<LiveOpsActiveEvent> ILiveOpsModel::GetValidEventByInternalName(
    const std::string& eventInternalName) const {
  const bool isValid = ValidateEvent(eventInternalName) == EventValidationType::Ok;
  return isValid ? GetEventByInternalName(eventInternalName) : nullptr;
}

}  // namespace qs::liveops
