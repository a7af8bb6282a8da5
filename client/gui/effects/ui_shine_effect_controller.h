#pragma once

#include "engine/scene/component.h"

namespace qs::effects {

// Sweeps a light over a button again and again.
class UIShineEffectController : public Component {
 public:
  virtual void StartShineEffect() = 0;
  virtual void StopShineEffect() = 0;
};

}  // namespace qs::effects
