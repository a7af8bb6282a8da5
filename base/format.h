#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "base/decimal.h"
#include "base/time.h"

namespace qs {

// One value for a runtime pattern. It references a string without copying it. See number_format.h and time_format.h for
// the formats.
class FormatValue {
 public:
  FormatValue() = default;
  FormatValue(std::nullptr_t) {}
  FormatValue(bool value) : _value(value) {}
  FormatValue(char) = delete;         // would print as its number
  FormatValue(const void*) = delete;  // would print as "True"
  FormatValue(const char* text) : _value(std::string_view(text)) {}
  FormatValue(std::string_view text) : _value(text) {}
  FormatValue(const std::string& text) : _value(std::string_view(text)) {}
  FormatValue(std::signed_integral auto value) : _value(static_cast<std::int64_t>(value)) {}
  FormatValue(std::unsigned_integral auto value) : _value(static_cast<std::uint64_t>(value)) {}
  FormatValue(float value) : _value(value) {}
  FormatValue(double value) : _value(value) {}
  FormatValue(const Decimal& value) : _value(value) {}
  FormatValue(TimeSpan value) : _value(value) {}
  FormatValue(DateTime value) : _value(value) {}
  template <class T>
  FormatValue(const std::optional<T>& value) {
    if (value) *this = FormatValue(*value);
  }

  // Applies a format such as "N0", "00", "D2", "0.##" or "hh\:mm". Throws FormatException if the value's type does not
  // support it. A null value gives an empty string; strings and bools ("True", "False") ignore the format.
  std::string ToString(std::string_view format = {}) const;

 private:
  std::variant<std::monostate, bool, std::int64_t, std::uint64_t, float, double, Decimal, TimeSpan, DateTime,
               std::string_view>
      _value;
};

// Fills "{0}", "{1:N0}" and the like; "{0,8}" and "{0,-8}" pad with spaces on the left or right; "{{" and "}}" are
// braces. A bad brace or index throws FormatException. The pattern may be untrusted, for example a translation.
std::string FormatText(std::string_view pattern, std::span<const FormatValue> values);

template <class... Args>
std::string Format(std::string_view pattern, const Args&... args) {
  const FormatValue values[] = {FormatValue(args)..., FormatValue()};
  return FormatText(pattern, std::span(values, sizeof...(args)));
}

}  // namespace qs
