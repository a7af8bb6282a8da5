#pragma once

#include <memory>
#include <string>

#include "base/object.h"
#include "engine/graphics/shader_values.h"
#include "engine/graphics/texture.h"

namespace qs {

// How something is drawn: a shader's name and values for its parameters. Whoever changes one for himself copies it.
class Material : public Object, public ShaderValues {
 public:
  static constexpr std::string_view kMainTexture = "_MainTex";
  static constexpr std::string_view kAlphaTexture = "_AlphaTex";

  explicit Material(std::string shader) : Shader(std::move(shader)) {}
  std::shared_ptr<Material> Copy() const;

  // What graphics of the user interface are drawn with when nobody gave them a material; the second one is for sprites
  // that keep their opacity in a texture of its own. One each for the whole program, so nobody changes them.
  static const std::shared_ptr<Material>& ForInterface();
  static const std::shared_ptr<Material>& ForSplitAlpha();

  std::string Name;
  std::string Shader;
  bool IsInstanced = false;  // one call may draw many things that share it
};

}  // namespace qs
