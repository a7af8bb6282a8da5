/*
 * Waits a frame, then updates the canvases, lays out the object's own group if it has one,
 * rebuilds the object and updates the canvases again.
 */
#include "client/gui/widgets/force_ui_layout_refresh.h"

#include "engine/ui/layout_group.h"

template class qs::KnownComponent<qs::widgets::ForceUILayoutRefresh>;

namespace qs::widgets {

void ForceUILayoutRefresh::OnEnabled() {
  if (RefreshOnEnable && !_isLayoutRefreshed) RefreshLayoutImmediately();
}

void ForceUILayoutRefresh::RefreshLayoutImmediately() { StartRoutine(Refresh()); }

Routine ForceUILayoutRefresh::Refresh() {
  co_yield Wait::NextFrame();
  ForceUpdateCanvases();
  if (auto* group = Owner().Get<LayoutGroup>()) {
    group->CalculateLayoutInput(Axis::Horizontal);
    group->CalculateLayoutInput(Axis::Vertical);
    group->SetLayout(Axis::Horizontal);
    group->SetLayout(Axis::Vertical);
  }
  RebuildLayout(Owner());
  ForceUpdateCanvases();
  // Set only at the end, so enabling the object again before then starts another refresh.
  _isLayoutRefreshed = true;
}

}  // namespace qs::widgets
