/*
 * Gives the first four vertices of a mesh the corners of the unit square; a mesh with fewer gets
 * only as many, and later vertices stay as they are.
 */
#include "client/gui/effects/graphics/inject_uvs.h"

#include <algorithm>
#include <iterator>

template class qs::KnownComponent<qs::effects::InjectUVs>;

namespace qs::effects {

void InjectUVs::Modify(VertexBuffer& mesh) {
  constexpr Vector4 kCorners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
  for (std::size_t i = 0; i < std::min(mesh.Vertices.size(), std::size(kCorners)); ++i) {
    mesh.Vertices[i].Uv1 = kCorners[i];
  }
}

}  // namespace qs::effects
