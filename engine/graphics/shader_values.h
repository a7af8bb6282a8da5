#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <variant>

#include "base/ordered_map.h"
#include "engine/math.h"

namespace qs {

class Texture;

// Values for a shader's parameters, by name. As in shaders, ints and floats convert to each other, and so do vectors
// and colours.
class ShaderValues {
 public:
  using Value = std::variant<float, int, Vector4, Color, std::shared_ptr<Texture>>;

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
  void Clear();

 private:
  const Value* Find(std::string_view parameter) const;

  OrderedMap<std::string, Value> _values;
  OrderedMap<std::string, Vector2> _offsets;
};

// What one renderer draws differently from others that share its material.
using PropertyBlock = ShaderValues;

}  // namespace qs
