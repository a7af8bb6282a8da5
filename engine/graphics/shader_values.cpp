/*
 * Stores shader values by name in the type they were set with and converts them on reading. The
 * getters look a value up through Find and test its type with std::get_if, which returns null for
 * a null pointer as well. A missing parameter and one of an unsuitable type therefore end in the
 * same default. Texture offsets live in a map of their own.
 */
#include "engine/graphics/shader_values.h"

namespace qs {
namespace {

// Serves both maps. The pointer leads into the map itself, so use it before the map changes.
template <class Map>
auto Look(const Map& map, std::string_view name) -> const typename Map::mapped_type* {
  const auto found = map.find(std::string(name));
  return found == map.end() ? nullptr : &found->second;
}

}  // namespace

const ShaderValues::Value* ShaderValues::Find(std::string_view parameter) const { return Look(_values, parameter); }

bool ShaderValues::Has(std::string_view parameter) const { return Find(parameter) != nullptr; }

// Replaces an earlier value even if that had another type.
void ShaderValues::Set(std::string_view parameter, Value value) { _values[std::string(parameter)] = std::move(value); }

float ShaderValues::GetFloat(std::string_view parameter) const {
  const Value* value = Find(parameter);
  if (const float* real = std::get_if<float>(value)) return *real;
  if (const int* whole = std::get_if<int>(value)) return static_cast<float>(*whole);
  return 0;
}

int ShaderValues::GetInt(std::string_view parameter) const {
  const Value* value = Find(parameter);
  if (const int* whole = std::get_if<int>(value)) return *whole;
  // The cast drops the fraction: 2.9 becomes 2 and -2.9 becomes -2.
  if (const float* real = std::get_if<float>(value)) return static_cast<int>(*real);
  return 0;
}

Vector4 ShaderValues::GetVector(std::string_view parameter) const {
  const Value* value = Find(parameter);
  if (const Vector4* vector = std::get_if<Vector4>(value)) return *vector;
  if (const Color* color = std::get_if<Color>(value)) return {color->R, color->G, color->B, color->A};
  return {};
}

// Going through GetVector makes both vectors and colours readable here. An unset colour comes out
// with opacity 0, not as white.
Color ShaderValues::GetColor(std::string_view parameter) const {
  const Vector4 channels = GetVector(parameter);
  return {channels.X, channels.Y, channels.Z, channels.W};
}

std::shared_ptr<Texture> ShaderValues::GetTexture(std::string_view parameter) const {
  const auto* texture = std::get_if<std::shared_ptr<Texture>>(Find(parameter));
  return texture ? *texture : nullptr;
}

// An offset needs no texture under the same name, and setting one does not make Has true.
void ShaderValues::SetTextureOffset(std::string_view parameter, Vector2 offset) {
  _offsets[std::string(parameter)] = offset;
}

Vector2 ShaderValues::GetTextureOffset(std::string_view parameter) const {
  const Vector2* offset = Look(_offsets, parameter);
  return offset ? *offset : Vector2();
}

void ShaderValues::Clear() {
  _values.clear();
  _offsets.clear();
}

}  // namespace qs
