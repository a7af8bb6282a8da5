/*
 * Gives the base class the path of the line in world space.
 */
#include "engine/graphics/line_renderer.h"

#include "engine/graphics/affine.h"

namespace qs {

template class KnownComponent<LineRenderer>;

std::vector<Vector3> LineRenderer::Line() const {
  std::vector<Vector3> line = Points;
  // Two points already make the whole line, so closing takes at least three.
  if (Loop && line.size() > 2) line.push_back(line.front());
  if (UseWorldSpace) return line;
  const Affine place = Affine::ToWorld(Rect());
  for (Vector3& each : line) each = place * each;
  return line;
}

}  // namespace qs
