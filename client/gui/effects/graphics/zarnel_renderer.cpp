#include "client/gui/effects/graphics/zarnel_renderer.h"

template class qs::KnownComponent<qs::effects::ZarnelRenderer>;

namespace qs::effects {

// The lines are decoration: a frame around a button must not take its taps.
void ZarnelRenderer::OnCreated() { _canvasRenderer->CatchesTouches = false; }

void ZarnelRenderer::SetLines(std::vector<Polyline> lines) {
  _lines = std::move(lines);
  if (!_mesh) _mesh = Make<Mesh>();
  UpdateMesh();
}

void ZarnelRenderer::UpdateMesh() {
  if (!_mesh) return;
  std::vector<const Mesh*> parts;
  for (const Polyline& each : _lines) parts.push_back(&each.Mesh());
  _mesh->Combine(parts);
  _canvasRenderer->SetMesh(_mesh);
}

void ZarnelRenderer::OnDisabled() {
  if (_canvasRenderer) _canvasRenderer->Clear();
}

}  // namespace qs::effects
