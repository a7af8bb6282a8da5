#pragma once

#include <memory>

#include "engine/graphics/graphic.h"
#include "engine/graphics/mesh.h"

namespace qs {

// Shows a finished mesh, given in the rectangle's space, as a part of the user interface.
class CanvasRenderer : public Graphic {
 public:
  // Call this again after changing the mesh.
  void SetMesh(std::shared_ptr<const Mesh> mesh);
  void Clear() { SetMesh(nullptr); }

  void Draw(VertexBuffer& buffer) override;

 private:
  std::shared_ptr<const Mesh> _shape;
};

}  // namespace qs
