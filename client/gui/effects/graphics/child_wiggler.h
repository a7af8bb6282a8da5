#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::effects {

// Lets objects drift on sine waves. While it does not wiggle, they rest at their parent's origin.
class ChildWiggler final : public Component {
 public:
  Setting<float> Speed{"Speed", 1};
  Setting<float> Intensity{"Intensity", 1};  // the largest step of one frame, in hundredths of a world unit
  Setting<float> TimeOffsetMultiplier{"TimeOffsetMultiplier", 1};
  Setting<bool> ShouldWiggle{"ShouldWiggle"};
  Setting<bool> WiggleX{"WiggleX", true};
  Setting<bool> WiggleY{"WiggleY", true};
  Setting<bool> WiggleInEditor{"WiggleInEditor"};  // unused, but templates may set it
  RefList<RectTransform> Children{"_childRectTransforms"};
  Setting<std::vector<float>> Offsets{"_offsets"};  // seconds for each child; a missing one is 0

  void OnUpdate(float seconds) override;

 private:
  void Wiggle(RectTransform& child, float offset) const;
};

}  // namespace qs::effects
