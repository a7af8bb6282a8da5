#pragma once

#include <memory>
#include <string>

#include "base/object.h"
#include "engine/graphics/shader_values.h"
#include "engine/graphics/texture.h"

namespace qs {

// How something is drawn: a shader's name and parameter values. Materials are shared: copy one for a local change.
class Material : public Object, public ShaderValues {
 public:
  static constexpr std::string_view kMainTexture = "_MainTex";
  static constexpr std::string_view kAlphaTexture = "_AlphaTex";
  // An int. If it is not 0, the shader draws only inside a rectangle, which is the second UV set of each vertex: left,
  // right, bottom and top, in viewport units.
  static constexpr std::string_view kClipsBySecondUvs = "_ClipsBySecondUvs";

  explicit Material(std::string shader) : Shader(std::move(shader)) {}
  std::shared_ptr<Material> Copy() const;

  // The default materials of UI graphics; the second is for sprites with a separate alpha texture. The whole program
  // shares them, so do not change them.
  static const std::shared_ptr<Material>& ForInterface();
  static const std::shared_ptr<Material>& ForSplitAlpha();

  std::string Name;
  std::string Shader;
  bool IsInstanced = false;  // one draw call may draw many objects that share it
};

}  // namespace qs
