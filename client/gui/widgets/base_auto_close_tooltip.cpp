/*
 * Extends showing and dismissing with events. The base method runs first, so listeners are called
 * after its work is done.
 */
#include "client/gui/widgets/base_auto_close_tooltip.h"

template class qs::KnownComponent<qs::widgets::BaseAutoCloseTooltip>;

namespace qs::widgets {

void BaseAutoCloseTooltip::ShowToolTip() {
  SimpleTooltip::ShowToolTip();
  OnTooltipShown();
}

void BaseAutoCloseTooltip::DismissTooltip() {
  SimpleTooltip::DismissTooltip();
  OnTooltipDismissed();
}

}  // namespace qs::widgets
