/*
 * Mirrors a mesh about the centre of its rect, sideways or upside down, by moving its vertices.
 */
#include "client/gui/effects/components/ui_flip.h"

template class qs::KnownComponent<qs::effects::UIFlipHorizontal>;
template class qs::KnownComponent<qs::effects::UIFlipVertical>;

namespace qs::effects {

void UIFlipHorizontal::Modify(VertexBuffer& mesh) {
  const float center = Rect().LocalRectangle().Center().X;
  // With the centre at 5, a vertex at 2 lands at 8.
  for (Vertex& each : mesh.Vertices) each.Position.X = 2 * center - each.Position.X;
}

void UIFlipVertical::Modify(VertexBuffer& mesh) {
  const float center = Rect().LocalRectangle().Center().Y;
  for (Vertex& each : mesh.Vertices) each.Position.Y = 2 * center - each.Position.Y;
}

}  // namespace qs::effects
