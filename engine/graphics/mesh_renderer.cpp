/*
 * Copies each sub-mesh of the sibling filter's mesh into a buffer and moves it to world space.
 */
#include "engine/graphics/mesh_renderer.h"

#include "engine/graphics/affine.h"

namespace qs {

template class KnownComponent<MeshFilter>;
template class KnownComponent<MeshRenderer>;

std::vector<VertexBuffer> MeshRenderer::Draw(const Camera&) {
  const MeshFilter* filter = Filter.Get();
  if (!filter || !filter->Shape) return {};
  const Affine place = Affine::ToWorld(Rect());
  // Even an empty sub-mesh gets a buffer, so that buffer numbers still match material numbers.
  std::vector<VertexBuffer> parts(filter->Shape->SubMeshes.size());
  for (std::size_t i = 0; i < parts.size(); ++i) {
    filter->Shape->DrawTo(parts[i], i);
    for (Vertex& each : parts[i].Vertices) each.Position = place * each.Position;
  }
  return parts;
}

}  // namespace qs
