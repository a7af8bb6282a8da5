#pragma once

#include "engine/graphics/ribbon_renderer.h"

namespace qs {

// Draws a line through its points.
class LineRenderer : public RibbonRenderer {
 public:
  Setting<std::vector<Vector3>> Points{"Positions"};
  Setting<bool> UseWorldSpace{"UseWorldSpace", true};  // false: the object's local space
  Setting<bool> Loop{"Loop"};                          // joins the last point to the first

 protected:
  std::vector<Vector3> Line() const override;
};

}  // namespace qs
