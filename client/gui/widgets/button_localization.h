#pragma once

#include <string>

#include "client/gui/widgets/button_state_effect.h"
#include "client/gui/widgets/localizable.h"

namespace qs::widgets {

// Gives a button a different text while it is disabled.
class ButtonLocalization final : public ButtonStateEffect {
 public:
  Ref<Localizable> Label{"_label"};

  void SetEnabledLocalisation(std::string key);
  void SetDisabledLocalisation(std::string key);

 private:
  void OnStateChanged(SelectionState state) override;

  Setting<std::string> _regularText{"_regularText"};
  Setting<std::string> _disabledText{"_disabledText"};
};

}  // namespace qs::widgets
