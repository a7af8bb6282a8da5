#pragma once

#include <memory>
#include <vector>

#include "base/time.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/liveops/panels/ui/live_ops_event_view.h"
#include "client/gui/views/sub_view.h"

namespace qs::liveops {

// The buttons of the player's events, inside a side panel, which decides when they come and go.
class LiveOpsEventsView final : public views::SubView {
 public:
  using ActiveEvent = LiveOpsEventView::ActiveEvent;

  static constexpr std::size_t kMaximumEvents = 3;

  Event<const ActiveEvent&> EventPressed;
  Event<const ActiveEvent&> BalanceIncreased;
  Event<> EventsShown;  // the buttons are new

  Ref<GameObject> ItemsContainer{"_sidePanelItemsContainer"};
  Setting<float> SynchronisePeriod{"_synchronisePeriod", 2};  // seconds; all buttons move with it
  TemplateRef<LiveOpsEventView> EventTemplate{"_liveOpsEventTemplate"};

  const std::vector<Handle<LiveOpsEventView>>& EventViews() const { return _views; }
  LiveOpsEventView* FindView(const std::string& eventInternalName) const;  // null if there is none

  // Shows the first events of the list, without those that are over.
  void ShowEvents(const ILiveOpsModel::EventList& events);
  void RemoveEvents();

  void ChangeEnabledState(bool isEnabled);
  void OnTimeChanged(DateTime serverTime, float frameSeconds);

 private:
  std::vector<Handle<LiveOpsEventView>> _views;
  DateTime _serverTime;  // the earliest possible date before the first frame
  float _synchroniseTimer = 0;
};

}  // namespace qs::liveops
