#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <variant>

#include "base/ordered_map.h"
#include "engine/graphics/texture.h"
#include "engine/math.h"

namespace qs {

// How something is drawn: a shader's name and values for its parameters. Whoever changes one for himself copies it.
class Material : public Object {
 public:
  using Value = std::variant<float, int, Vector4, Color, std::shared_ptr<Texture>>;

  explicit Material(std::string shader) : Shader(std::move(shader)) {}
  std::shared_ptr<Material> Copy() const;

  std::string Name;
  std::string Shader;

  bool Has(std::string_view parameter) const;
  void Set(std::string_view parameter, Value value);
  float GetFloat(std::string_view parameter) const;  // 0 where it is not set; likewise below
  int GetInt(std::string_view parameter) const;
  Vector4 GetVector(std::string_view parameter) const;
  Color GetColor(std::string_view parameter) const;
  std::shared_ptr<Texture> GetTexture(std::string_view parameter) const;
  void SetTextureOffset(std::string_view parameter, Vector2 offset);
  Vector2 GetTextureOffset(std::string_view parameter) const;
  const OrderedMap<std::string, Value>& Values() const { return _values; }

 private:
  OrderedMap<std::string, Value> _values;
  OrderedMap<std::string, Vector2> _offsets;
};

}  // namespace qs
