#pragma once

#include <memory>
#include <vector>

#include "client/gui/effects/graphics/polyline.h"
#include "engine/graphics/canvas_renderer.h"

namespace qs::effects {

// Shows any number of polylines as one mesh on the object's canvas renderer.
class ZarnelRenderer final : public Component {
 public:
  const std::vector<Polyline>& Lines() const { return _lines; }
  void SetLines(std::vector<Polyline> lines);
  void UpdateMesh();

  void OnCreated() override;
  void OnEnabled() override { UpdateMesh(); }
  void OnDisabled() override;

 private:
  Sibling<CanvasRenderer> _canvasRenderer;
  std::vector<Polyline> _lines;
  std::shared_ptr<Mesh> _mesh;  // null until lines are set
};

}  // namespace qs::effects
