#pragma once

#include "engine/math.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::tutorials {

enum class BoundarySide { Up, Down, Left, Right };

// Keeps a sub-step's panel next to the element that it explains.
class AnchoredTutorialObject final : public Component {
 public:
  void Configure(RectTransform& target) { _targetRectTransform = &target; }

 private:
  void OnLateUpdate() override;
  Vector3 FindPosition() const;

  Setting<BoundarySide> _boundarySide{"_boundarySide"};
  Setting<float> _offset{"_offset"};  // in world units
  Ref<RectTransform> _mainContainer{"_mainContainer"};
  Handle<RectTransform> _targetRectTransform;
};

}  // namespace qs::tutorials
