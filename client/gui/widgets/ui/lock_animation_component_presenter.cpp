/*
 * Joins two events: the manager's opening event closes this tooltip, and the view's show event
 * reports this tooltip to the manager.
 */
#include "client/gui/widgets/ui/lock_animation_component_presenter.h"

namespace qs::widgets {

void LockAnimationComponentPresenter::Initialize() {
  BasePresenter::Initialize();
  _tooltipManager.OpeningTooltip += {this, &LockAnimationComponentPresenter::CloseTooltip};
  View().OnShowTooltip += {this, &LockAnimationComponentPresenter::RegisterOpenedTooltip};
}

}  // namespace qs::widgets
