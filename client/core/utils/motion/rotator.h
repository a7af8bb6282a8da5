#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::utils {

// Spins its object, by the same angle in every frame.
class Rotator final : public Component {
 public:
  void OnUpdate(float) override;

 private:
  Setting<float> _zSpeed{"_zSpeed"};  // degrees per frame
};

}  // namespace qs::utils
