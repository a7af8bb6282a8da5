#pragma once

#include <memory>

#include "base/object.h"

namespace qs {
class Material;
}

namespace qs::script_rendering {

// The engine materials that the layer's materials are copied from.
class TemplateTextureStore final : public Object {
 public:
  // Loads them at the first call.
  static TemplateTextureStore& Get();

  std::shared_ptr<Material> Opaque_NoStencil;
  std::shared_ptr<Material> AlphaSingleTexture_NoStencil;
  std::shared_ptr<Material> AlphaDoubleTexture_NoStencil;
  std::shared_ptr<Material> AlphaSingleTexture_WithStencil;
  std::shared_ptr<Material> AlphaDoubleTexture_WithStencil;
  std::shared_ptr<Material> Stencil_Writer;
  std::shared_ptr<Material> DebugOverlayMaterial;
  std::shared_ptr<Material> QuantizedPngMaterial;

  // The next Get loads the materials again.
  static void Dispose();
};

}  // namespace qs::script_rendering
