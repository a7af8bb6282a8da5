/*
 * Ties a tooltip to a selection: it listens for the deselection only while it is enabled, and
 * showing it selects the scene object first.
 */
#include "client/gui/widgets/simple_tooltip.h"

template class qs::KnownComponent<qs::widgets::SimpleTooltip>;

namespace qs::widgets {

void SimpleTooltip::OnEnabled() { Selection->OnViewDeselected += {this, &SimpleTooltip::DismissTooltip}; }

void SimpleTooltip::OnDisabled() {
  // The handler may be gone by the time the tooltip is disabled.
  if (Selection) Selection->OnViewDeselected -= {this, &SimpleTooltip::DismissTooltip};
}

void SimpleTooltip::ShowToolTip() {
  Selection->SetAsSelectedSceneObject();
  BasicTooltip::ShowToolTip();
}

void SimpleTooltip::HideTooltip() {
  TooltipAnimator->SetTrigger("QuickHide");
  DismissTooltip();
}

}  // namespace qs::widgets
