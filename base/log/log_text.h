#pragma once

#include <concepts>
#include <exception>
#include <initializer_list>
#include <string>
#include <string_view>

#include "base/bindable_value.h"
#include "base/exception.h"
#include "base/format.h"
#include "base/log/logger.h"

namespace qs {

namespace detail {

// Converts any log argument to a type that FormatValue accepts.
template <class T>
decltype(auto) LogValue(const T& value) {
  if constexpr (std::is_constructible_v<FormatValue, const T&>) {
    return (value);
  } else if constexpr (std::same_as<T, char>) {
    return std::string(1, value);
  } else if constexpr (std::same_as<T, std::exception_ptr>) {
    return FullTextOf(value);
  } else if constexpr (std::derived_from<T, Exception>) {
    return value.TypeName() + ": " + value.Message();
  } else {
    return TextOf(value);
  }
}

std::string FillLogText(std::string_view pattern, std::initializer_list<FormatValue> values);

}  // namespace detail

// Fills the pattern. A malformed pattern is returned unchanged, because logging must not throw.
template <class... Args>
std::string LogText(std::string_view pattern, const Args&... args) {
  return detail::FillLogText(pattern, {FormatValue(detail::LogValue(args))...});
}

// "05", "01:05" or "01:02:05"; whole days are not shown.
std::string CalculateElapsedTime(TimeSpan span);

// Returns "D" for Debug and so on, or null for None and invalid levels.
const char* LogLevelSign(LogLevel level);

}  // namespace qs
