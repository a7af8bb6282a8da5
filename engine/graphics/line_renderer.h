#pragma once

#include "engine/graphics/ribbon_renderer.h"

namespace qs {

// Draws a line through its points.
class LineRenderer : public RibbonRenderer {
 public:
  Setting<std::vector<Vector3>> Points{"Positions"};
  Setting<bool> UseWorldSpace{"UseWorldSpace", true};  // or the object's own
  Setting<bool> Loop{"Loop"};                          // leads back to the first point

 protected:
  std::vector<Vector3> Line() const override;
};

}  // namespace qs
