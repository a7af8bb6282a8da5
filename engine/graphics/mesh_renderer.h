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

// Shows the mesh of its object's filter, each sub-mesh in the material of its number; the last one serves the rest.
class MeshRenderer : public Renderer {
 public:
  Sibling<MeshFilter> Filter;

  std::vector<VertexBuffer> Draw(const Camera& camera) override;
};

}  // namespace qs
