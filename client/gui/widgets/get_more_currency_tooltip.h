#pragma once

#include "client/gui/widgets/simple_tooltip.h"
#include "engine/ui/button.h"

namespace qs::widgets {

// A tooltip with a button to get more of the currency that the player lacks.
class GetMoreCurrencyTooltip final : public SimpleTooltip {
 public:
  Event<> GetMoreClicked;

  Ref<Button> TooltipButton{"_tooltipButton"};

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnClicked();
};

}  // namespace qs::widgets
