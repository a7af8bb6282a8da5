#pragma once

#include <concepts>
#include <string>
#include <type_traits>

#include "base/enum_name.h"
#include "base/format.h"
#include "base/type_key.h"

// Helpers that bindable properties use on their values.
namespace qs::detail {

// Returns true for a null pointer or an empty optional.
template <class T>
bool HasNoValue(const T& value) {
  if constexpr (requires {
                  { value == nullptr } -> std::convertible_to<bool>;
                }) {
    return value == nullptr;
  } else if constexpr (requires { value.has_value(); }) {
    return !value.has_value();
  } else {
    return false;
  }
}

// Pointers are compared by address. All NaNs count as equal.
template <class T>
bool IsSame(const T& a, const T& b) {
  if constexpr (std::floating_point<T>) {
    if (a != a && b != b) return true;
  }
  return a == b;
}

template <class T>
std::string TextOf(const T& value) {
  if constexpr (requires { *value; }) {
    return HasNoValue(value) ? "" : TextOf(*value);
  } else if constexpr (requires {
                         { value.ToString() } -> std::convertible_to<std::string>;
                       }) {
    return value.ToString();
  } else if constexpr (std::is_enum_v<T>) {
    return EnumName(value);
  } else if constexpr (std::is_constructible_v<FormatValue, const T&>) {
    return FormatValue(value).ToString();
  } else {
    return TypeKey::Of<T>().Name();
  }
}

}  // namespace qs::detail
