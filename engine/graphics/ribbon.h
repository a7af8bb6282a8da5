#pragma once

#include <vector>

#include "engine/graphics/vertex_buffer.h"

namespace qs {

class Camera;

// A band along a line of points that always faces the camera. The texture is stretched once over its whole length.
struct Ribbon {
  struct Point {
    Vector3 Position;  // in the world
    float Width = 1;
    Color32 Tint;
  };

  std::vector<Point> Points;

  // How far each point is along the line, from 0 to 1.
  std::vector<float> Shares() const;
  void DrawTo(VertexBuffer& mesh, const Camera& camera) const;
};

}  // namespace qs
