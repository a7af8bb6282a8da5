#pragma once

#include "engine/graphics/particle_system.h"
#include "engine/graphics/renderer.h"

namespace qs {

// Shows the particles of the system on the same object, each as a square that faces the camera. The first material is
// for them, the second for their trails.
class ParticleRenderer : public Renderer {
 public:
  Sibling<ParticleSystem> System;

  std::shared_ptr<Material> TrailMaterial() const;
  void SetTrailMaterial(std::shared_ptr<Material> material);

  std::vector<VertexBuffer> Draw(const Camera& camera) override;
};

}  // namespace qs
