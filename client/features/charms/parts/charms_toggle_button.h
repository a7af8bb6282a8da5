#pragma once

#include "base/event.h"
#include "engine/scene/fields.h"
#include "engine/ui/toggle.h"

namespace qs::charms {

// One of several options. Raises its event only when it is switched on, by the player or by code.
class CharmsToggleButton final : public Component {
 public:
  Ref<Toggle> Control{"_toggle"};

  Event<> OnClick;

  void SetAsSelected();
  void SetToggleGroup(ToggleGroup* group) { Control->SetGroup(group); }

 private:
  void OnCreated() override { Control->Changed += {this, &CharmsToggleButton::OnChanged}; }
  void OnChanged(bool isOn) {
    if (isOn) OnClick();
  }
};

}  // namespace qs::charms
