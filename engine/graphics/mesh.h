#pragma once

#include <array>
#include <string>
#include <vector>

#include "base/object.h"
#include "engine/math.h"

namespace qs {

struct VertexBuffer;

struct Bounds {
  Vector3 Center;
  Vector3 Extents;  // from the centre to the sides
};

// A shape made of triangles. Each sub-mesh is drawn with a material of its own.
//
// Lists other than the vertices may be short or empty: what is missing is white, or at (0, 0) of the texture.
class Mesh : public Object {
 public:
  std::string Name;
  std::vector<Vector3> Vertices;
  std::vector<Color32> Colors;
  std::array<std::vector<Vector4>, 4> Uvs;     // as many sets as shaders can read
  std::vector<std::vector<int>> SubMeshes{1};  // three indices a triangle

  std::vector<int>& Triangles(std::size_t subMesh = 0);

  void Clear();
  // The box round all vertices.
  Bounds GetBounds() const;
  // Becomes one sub-mesh of all triangles of the parts, each where its own vertices stand.
  void Combine(const std::vector<const Mesh*>& parts);

  // Adds a sub-mesh to what is drawn. Triangles that name no vertex are left out.
  void DrawTo(VertexBuffer& buffer, std::size_t subMesh = 0, const Color32& tint = {}) const;
};

}  // namespace qs
