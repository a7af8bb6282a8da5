#pragma once

#include <memory>
#include <string>

#include "base/object.h"

namespace qs {
class Material;
}

namespace qs::script_rendering {

// The engine materials that the layer's materials are copied from. None of them is null: they are part of the
// application's content, and without that, plain ones take their place.
class TemplateTextureStore final : public Object {
 public:
  // Loads them at the first call.
  static TemplateTextureStore& Get();
  // The next Get loads the materials again.
  static void Dispose();
  // Loads one that is not in the store.
  static std::shared_ptr<Material> LoadTemplate(const std::string& name);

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
