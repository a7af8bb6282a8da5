#pragma once

#include "engine/graphics/graphic.h"

namespace qs::effects {

// Writes each corner's position within the graphic's first quad to the second texture channel, for shaders that cannot
// get it from a sprite's coordinates.
class InjectUVs final : public MeshModifier {
 public:
  void Modify(VertexBuffer& mesh) override;
};

}  // namespace qs::effects
