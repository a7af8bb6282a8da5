/*
 * Holds a shared mesh and, when asked to draw, passes each submesh with the tint to the vertex
 * buffer; without a mesh it adds nothing.
 */
#include "engine/graphics/canvas_renderer.h"

namespace qs {

template class KnownComponent<CanvasRenderer>;

void CanvasRenderer::SetMesh(std::shared_ptr<const Mesh> mesh) {
  _shape = std::move(mesh);
  MarkDirty();
}

void CanvasRenderer::Draw(VertexBuffer& buffer) {
  if (!_shape) return;
  for (std::size_t i = 0; i < _shape->SubMeshes.size(); ++i) _shape->DrawTo(buffer, i, *Tint);
}

}  // namespace qs
