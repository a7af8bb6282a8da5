#pragma once

#include <array>
#include <vector>

#include "engine/math.h"

namespace qs {

struct Vertex {
  Vector3 Position;
  Color32 Tint;
  Vector4 Uv0;
  Vector4 Uv1;
  Vector3 Normal{0, 0, -1};
  Vector4 Tangent{1, 0, 0, -1};
};

// The mesh of a UI graphic: vertices and the triangles between them.
struct VertexBuffer {
  std::vector<Vertex> Vertices;
  std::vector<int> Triangles;  // three indices each

  void Clear();
  void AddTriangle(int a, int b, int c);
  // Adds two triangles. The corners must be in order around the edge.
  void AddQuad(const std::array<Vertex, 4>& corners);
};

}  // namespace qs
