#pragma once

#include <memory>

#include "base/object.h"

namespace qs {
class Material;
}

namespace qs::script_rendering {

// The engine materials that the layer's materials are copied from. None of them is null.
class TemplateTextureStore final : public Object {
 public:
  // Loads them at the first call. They are part of the application's content; without that, plain ones take their
  // place.
  static TemplateTextureStore& Get();
  // The next Get loads the materials again.
  static void Dispose();

  std::shared_ptr<Material> Opaque_NoStencil;
  std::shared_ptr<Material> AlphaSingleTexture_NoStencil;
  std::shared_ptr<Material> AlphaDoubleTexture_NoStencil;
  std::shared_ptr<Material> AlphaSingleTexture_WithStencil;
  std::shared_ptr<Material> AlphaDoubleTexture_WithStencil;
  std::shared_ptr<Material> Stencil_Writer;
  std::shared_ptr<Material> DebugOverlayMaterial;
  std::shared_ptr<Material> QuantizedPngMaterial;
};

}  // namespace qs::script_rendering
