#pragma once

#include "client/gui/effects/base_graphic.h"
#include "engine/graphics/mesh.h"

namespace qs::effects {

// Shows a modelled mesh as a part of the user interface.
class MeshGraphic final : public BaseGraphic {
 public:
  Asset<qs::Mesh> Mesh{"Mesh", Presence::Optional};
  // The mesh's bounds fill the rectangle, and its depth runs from -0.5 to 0.5.
  Setting<bool> FitInRect{"FitInRect"};

  void Draw(VertexBuffer& buffer) override;
};

// Fits a mesh into the rectangle and flattens it; deeper parts become wider or taller.
class MeshGraphicRawTexture final : public Graphic {
 public:
  Asset<qs::Mesh> Mesh{"Mesh", Presence::Optional};
  Asset<qs::Texture> Texture{"Texture", Presence::Optional};
  Setting<float> Depth{"Depth"};
  Setting<bool> IsXDistort{"IsXDistort", true};

  void Draw(VertexBuffer& buffer) override;
  std::shared_ptr<qs::Texture> MainTexture() const override { return Texture; }
  void OnEnabled() override { MarkDirty(); }
};

}  // namespace qs::effects
