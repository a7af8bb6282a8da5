/*
 * Shows and hides the widget and its reward badge through animator triggers, and passes button
 * clicks on as the view's own event.
 */
#include "client/features/missions/progress_pack/ui/mission_progress_pack_widget_view.h"

#include <string>
#include <utility>

#include "engine/scene/game_object.h"

// Explicit instantiation, so the template's code for this view is generated here.
template class qs::KnownComponent<qs::missions::MissionProgressPackWidgetView>;

namespace qs::missions {

void MissionProgressPackWidgetView::Initialize() {
  PackButton->Clicked += {this, &MissionProgressPackWidgetView::OnClicked};
}

void MissionProgressPackWidgetView::Configure(const MissionProgressPackViewModel& model) {
  SetVisible(true);
  SetUncollectedRewards(model.UncollectedRewardsCount);
  PackButton->Configure(model);
}

void MissionProgressPackWidgetView::SetVisible(bool isVisible) {
  // Stores the new value and compares the old one, so a repeated call does not fire the trigger
  // again.
  if (std::exchange(_isVisible, isVisible) == isVisible) return;
  ControllerAnimator->SetTrigger(isVisible ? "In" : "Out");
  if (!isVisible) PackButton->ChangeEnabledState(false);
}

void MissionProgressPackWidgetView::SetUncollectedRewards(int count) {
  Badge->SetActive(count > 0);
  BadgeText->SetText(std::to_string(count));
  if (count > 0) {
    BadgeAnimator->SetTrigger("HasUnseenItems");
    // Drops a trigger left from an earlier count of zero.
    BadgeAnimator->ResetTrigger("CollectUnseenItems");
  } else {
    BadgeAnimator->SetTrigger("CollectUnseenItems");
  }
}

}  // namespace qs::missions
