#pragma once

#include "engine/assets/asset_field.h"
#include "engine/graphics/material.h"
#include "engine/scene/component.h"

namespace qs::piggybank {

// Lets an animation wipe a picture: the clip changes RampPosition, and the picture's shader reads it.
class VisualWipe final : public Component {
 public:
  Asset<Material> WipeMaterial{"_material"};
  Setting<float> RampPosition{"RampPosition"};

  void OnLateUpdate() override { WipeMaterial->Set("_RampPosition", *RampPosition); }
};

}  // namespace qs::piggybank
