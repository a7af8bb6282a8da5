/*
 * Makes one button for each running event, passes the buttons' signals on as its own, and feeds
 * them the server time and a shared animation phase. The list of handles is the common state:
 * ShowEvents fills it, RemoveEvents empties it, and the other methods walk through it.
 */
#include "client/features/liveops/panels/ui/live_ops_events_view.h"

#include <algorithm>
#include <utility>

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::liveops::LiveOpsEventsView>;

namespace qs::liveops {

LiveOpsEventView* LiveOpsEventsView::FindView(const std::string& eventInternalName) const {
  // A handle may outlive its button, so it is tested before the event's name is read.
  const auto found = std::ranges::find_if(
      _views, [&](const auto& each) { return each && each->ShownEvent()->InternalName == eventInternalName; });
  return found == _views.end() ? nullptr : found->Get();
}

void LiveOpsEventsView::ShowEvents(const ILiveOpsModel::EventList& events) {
  // The limit counts places in the list, not buttons: if the first of four events is over, only
  // the second and third are shown.
  for (std::size_t i = 0; i < std::min(events.size(), kMaximumEvents); ++i) {
    if (events[i]->EndDate && *events[i]->EndDate <= _serverTime) continue;
    LiveOpsEventView& view = EventTemplate.Create(ItemsContainer.Get());
    view.ConfigureEvent(events[i], _serverTime);
    view.Pressed += {this, [this](const ActiveEvent& event) { EventPressed(event); }};
    view.BalanceIncreased += {this, [this](const ActiveEvent& event) { BalanceIncreased(event); }};
    _views.push_back(&view);
  }
  EventsShown();
}

void LiveOpsEventsView::RemoveEvents() {
  // The list is emptied before the first button is destroyed, so nothing can find a half-removed
  // set in it.
  for (const auto& each : std::exchange(_views, {})) {
    if (each) Destroy(each->Owner());
  }
}

void LiveOpsEventsView::ChangeEnabledState(bool isEnabled) {
  for (const auto& each : _views) each->ChangeEnabledState(isEnabled);
}

void LiveOpsEventsView::OnTimeChanged(DateTime serverTime, float frameSeconds) {
  _serverTime = serverTime;
  _synchroniseTimer += frameSeconds;
  // Starts again at zero and drops the excess: with a period of 2, a timer of 2.02 becomes 0. The
  // buttons therefore get a phase from 0 to 1.
  if (_synchroniseTimer > SynchronisePeriod) _synchroniseTimer = 0;
  for (const auto& each : _views) {
    each->UpdateTime(serverTime);
    each->SetSynchronisedTime(_synchroniseTimer / SynchronisePeriod);
  }
}

}  // namespace qs::liveops
