#include "engine/graphics/trail_renderer.h"

#include "engine/engine.h"

namespace qs {

template class KnownComponent<TrailRenderer>;

void TrailRenderer::OnLateUpdate() {
  const double now = Engine::Current().Time().SinceStart;
  while (!_tail.empty() && _tail.back().Until <= now) _tail.pop_back();
  if (!Emitting) return;
  // The first part moves along with the object until it is far enough from the second.
  if (_tail.size() > 1 && (_tail[0].Position - _tail[1].Position).Length() < MinVertexDistance) _tail.pop_front();
  const Vector3 here = Rect().Position();
  if (_tail.empty() || _tail.front().Position != here) _tail.push_front({here, now + Time});
}

std::vector<Vector3> TrailRenderer::Line() const {
  std::vector<Vector3> line;
  for (const Part& each : _tail) line.push_back(each.Position);
  return line;
}

}  // namespace qs
