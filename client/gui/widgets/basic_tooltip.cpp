/*
 * Shows a tooltip through an animator flag and schedules its dismissal, which clears the flag
 * again.
 */
#include "client/gui/widgets/basic_tooltip.h"

#include "engine/engine.h"
#include "engine/motion/timers.h"

template class qs::KnownComponent<qs::widgets::BasicTooltip>;

namespace qs::widgets {

constexpr AnimatorHash kIsShown = "IsShown";

void BasicTooltip::ShowToolTip() {
  TooltipAnimator->SetBool(kIsShown, true);
  Engine::Current().Get<Timers>().After(TooltipTime, {this, &BasicTooltip::DismissTooltip});
}

void BasicTooltip::DismissTooltip() {
  TooltipAnimator->SetBool(kIsShown, false);
  // After an early dismissal, a timer still pending would cut short the next showing.
  Engine::Current().Get<Timers>().Cancel({this, &BasicTooltip::DismissTooltip});
}

}  // namespace qs::widgets
