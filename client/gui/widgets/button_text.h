#pragma once

#include "client/core/app/configuration/text_style.h"
#include "client/gui/widgets/button_state_effect.h"

namespace qs::widgets {

// Gives the label of a button the style of each state, and the button its pictures where the styles bring some.
class ButtonText final : public ButtonStateEffect {
 public:
  Ref<Text> Label{"_label"};

  void ApplyStyles(const app::ButtonTextStyles& styles);

 private:
  void OnStateChanged(SelectionState state) override;

  Record<app::ButtonTextStyles> _styles{"_styles"};
};

}  // namespace qs::widgets
