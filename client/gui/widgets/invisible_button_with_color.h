#pragma once

#include "client/gui/widgets/button_state_effect.h"
#include "engine/ui/image.h"

namespace qs::widgets {

// Shows a button only while it is pressed.
class InvisibleButtonWithColor final : public ButtonStateEffect {
 public:
  Ref<Image> ButtonImage{"_buttonImage"};
  Setting<Color> PressColor{"_pressColor"};

 private:
  void OnStateChanged(SelectionState state) override;
};

}  // namespace qs::widgets
