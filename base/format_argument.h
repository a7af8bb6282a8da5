#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "base/format.h"

namespace qs {

// A value for a runtime pattern that is kept until the pattern is known. Unlike a FormatValue it owns its text.
class FormatArgument {
 public:
  FormatArgument() = default;
  FormatArgument(std::string text) : _text(std::move(text)), _isText(true) {}
  FormatArgument(std::string_view text) : FormatArgument(std::string(text)) {}
  FormatArgument(const char* text) : FormatArgument(std::string(text)) {}
  template <class T>
    requires(std::is_arithmetic_v<T> || std::same_as<T, Decimal> || std::same_as<T, TimeSpan> ||
             std::same_as<T, DateTime>)
  FormatArgument(T value) : _value(value) {}

  // The result references this argument's string and must not outlive it.
  FormatValue Value() const { return _isText ? FormatValue(_text) : _value; }

 private:
  std::string _text;
  FormatValue _value;
  bool _isText = false;
};

}  // namespace qs
