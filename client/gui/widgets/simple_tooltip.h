#pragma once

#include "client/gui/widgets/basic_tooltip.h"
#include "client/gui/widgets/deselect_handler.h"

namespace qs::widgets {

// A tooltip that also hides when the player touches something else.
class SimpleTooltip : public BasicTooltip {
 public:
  Ref<DeselectHandler> Selection{"_deselectHandler"};

  void ShowToolTip() override;
  // Hides the tooltip quickly, without its usual closing animation.
  void HideTooltip();

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace qs::widgets
