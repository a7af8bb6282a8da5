#pragma once

#include <memory>

#include "engine/graphics/mesh.h"
#include "engine/graphics/renderer.h"

namespace qs {

// Holds the mesh that its object shows.
class MeshFilter : public Component {
 public:
  Asset<Mesh> Shape{"Mesh", Presence::Optional};
};

// Draws the mesh of its object's MeshFilter. Sub-mesh N uses material N, or the last material if there are too few.
class MeshRenderer : public Renderer {
 public:
  Sibling<MeshFilter> Filter;

  std::vector<VertexBuffer> Draw(const Camera& camera) override;
};

}  // namespace qs
