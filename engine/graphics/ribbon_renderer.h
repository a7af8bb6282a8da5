#pragma once

#include <vector>

#include "engine/graphics/renderer.h"
#include "engine/motion/curve.h"
#include "engine/motion/gradient.h"

namespace qs {

// Draws a band along a line. Its width and colour run from the line's first point to its last.
class RibbonRenderer : public Renderer {
 public:
  Setting<Curve> Width{"WidthCurve", Curve::Constant(1)};
  Setting<float> WidthMultiplier{"WidthMultiplier", 1};
  Setting<Gradient> Colors{"ColorGradient"};

  std::vector<VertexBuffer> Draw(const Camera& camera) override;

 protected:
  virtual std::vector<Vector3> Line() const = 0;  // in the world
};

}  // namespace qs
