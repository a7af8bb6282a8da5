#pragma once

#include "engine/graphics/graphic.h"

namespace qs::effects {

// These mirror the graphic on the same object about the centre of its rectangle, wherever the pivot is.
class UIFlipHorizontal final : public MeshModifier {
 public:
  void Modify(VertexBuffer& mesh) override;
};

class UIFlipVertical final : public MeshModifier {
 public:
  void Modify(VertexBuffer& mesh) override;
};

}  // namespace qs::effects
