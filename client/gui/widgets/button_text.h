#pragma once

#include "client/core/app/configuration/text_style.h"
#include "client/gui/widgets/button_state_effect.h"

namespace qs::widgets {

// Styles a button's label for each state. Also sets the button's sprites if the styles override them.
class ButtonText final : public ButtonStateEffect {
 public:
  Ref<Text> Label{"_label"};

  void ApplyStyles(const app::ButtonTextStyles& styles);

 private:
  void OnStateChanged(SelectionState state) override;

  Record<app::ButtonTextStyles> _styles{"_styles"};
};

}  // namespace qs::widgets
