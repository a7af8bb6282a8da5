#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "base/type_key.h"
#include "engine/math.h"

namespace qs {

class Json;

// Convert a template's value to the value of a Setting. To support a new type, declare an overload next to that type.
// Each overload throws TemplateException for an invalid value.
void ReadSetting(const Json& json, bool& value);
void ReadSetting(const Json& json, std::int32_t& value);
void ReadSetting(const Json& json, std::int64_t& value);
void ReadSetting(const Json& json, float& value);
void ReadSetting(const Json& json, double& value);
void ReadSetting(const Json& json, std::string& value);
void ReadSetting(const Json& json, Vector2& value);
void ReadSetting(const Json& json, Vector3& value);
void ReadSetting(const Json& json, Vector4& value);
void ReadSetting(const Json& json, Color& value);
void ReadSetting(const Json& json, Rectangle& value);

// Reads a list element by element; a failure names the index.
void ReadElements(const Json& list, const std::function<void(const Json&)>& read);
bool IsNone(const Json& json);

// Templates store enums as numbers.
template <class T>
  requires std::is_enum_v<T>
void ReadSetting(const Json& json, T& value) {
  std::int64_t number = 0;
  ReadSetting(json, number);
  value = static_cast<T>(number);
}

template <class T>
void ReadSetting(const Json& json, std::optional<T>& value) {
  value.reset();
  if (!IsNone(json)) ReadSetting(json, value.emplace());
}

template <class T>
void ReadSetting(const Json& json, std::vector<T>& values) {
  values.clear();
  ReadElements(json, [&](const Json& element) {
    T value{};
    ReadSetting(element, value);
    values.push_back(std::move(value));
  });
}

}  // namespace qs
