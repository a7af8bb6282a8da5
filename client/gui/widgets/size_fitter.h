#pragma once

#include "engine/scene/fields.h"

namespace qs::widgets {

// Stretches a rectangle whose pivot is at its top down to the bottom of another one.
class SizeFitter final : public Component {
 public:
  Ref<RectTransform> Transform{"Transform"};
  Ref<RectTransform> TargetTransform{"TargetTransform"};
  Setting<Vector2> MinSize{"MinSize"};  // only Y is used, here and in Offset
  Setting<Vector2> Offset{"Offset"};

  void Fit();

 private:
  void OnStart() override { Fit(); }
};

}  // namespace qs::widgets
