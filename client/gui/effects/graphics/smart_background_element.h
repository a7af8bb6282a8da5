#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::effects {

// Stretches a background across its parent, or centres it at a minimum width if the parent is not wider than that.
class SmartBackgroundElement final : public Component {
 public:
  Setting<float> MinWidth{"_minWidth"};

  void OnCreated() override { Fit(); }
  void OnEnabled() override { Fit(); }
  void OnParentChanged() override { Fit(); }

 private:
  void Fit();
};

}  // namespace qs::effects
