#pragma once

#include <string>

#include "base/event.h"
#include "engine/motion/animator.h"
#include "engine/scene/operation.h"

namespace qs::effects {

// Passes named animation events on to code, and lets a template set an animator's flags.
class AnimationEventHandler final : public Component {
 public:
  Ref<qs::Animator> Animator{"Animator"};
  Event<std::string> OnCallback;

  void Callback(const std::string& actionName) { OnCallback(actionName); }
  void Call(const std::string& actionName);

 private:
  Operation _callback{"Callback", &AnimationEventHandler::Callback};
  Operation _call{"Call", &AnimationEventHandler::Call};
};

}  // namespace qs::effects
