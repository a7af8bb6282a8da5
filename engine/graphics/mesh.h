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
// Lists other than the vertices may be short or empty: a missing colour is white, a missing UV is (0, 0).
class Mesh : public Object {
 public:
  std::string Name;
  std::vector<Vector3> Vertices;
  std::vector<Color32> Colors;
  std::array<std::vector<Vector4>, 4> Uvs;     // as many sets as shaders can read
  std::vector<std::vector<int>> SubMeshes{1};  // three indices a triangle

  std::vector<int>& Triangles(std::size_t subMesh = 0);

  void Clear();
  // The bounding box of all vertices.
  Bounds GetBounds() const;
  // Replaces this mesh with one sub-mesh that holds all triangles of the parts. Vertices are not transformed.
  void Combine(const std::vector<const Mesh*>& parts);

  // Adds a sub-mesh to the buffer. Triangles with an invalid vertex index are skipped.
  void DrawTo(VertexBuffer& buffer, std::size_t subMesh = 0, const Color32& tint = {}) const;
};

}  // namespace qs
