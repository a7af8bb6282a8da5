/*
 * Builds a mesh by appending, so shapes added one after another share one buffer.
 */
#include "engine/graphics/vertex_buffer.h"

namespace qs {

void VertexBuffer::Clear() {
  Vertices.clear();
  Triangles.clear();
}

void VertexBuffer::AddTriangle(int a, int b, int c) { Triangles.insert(Triangles.end(), {a, b, c}); }

void VertexBuffer::AddQuad(const std::array<Vertex, 4>& corners) {
  // Taken before the insertion: with four vertices present, the triangles become 4, 5, 6 and 6, 7,
  // 4.
  const int first = static_cast<int>(Vertices.size());
  Vertices.insert(Vertices.end(), corners.begin(), corners.end());
  AddTriangle(first, first + 1, first + 2);
  AddTriangle(first + 2, first + 3, first);
}

}  // namespace qs
