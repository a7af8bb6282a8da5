#pragma once

#include <cstddef>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

namespace qs {

namespace detail {

constexpr int kFirstNamedMember = -16;
constexpr int kNamedMembers = 272;

std::vector<std::string> ParseEnumNames(const char* prettyFunction);
std::string EnumNameAt(const std::vector<std::string>& names, long long number);

template <auto... kValues>
const char* EnumNamesText() {
  return __PRETTY_FUNCTION__;
}

template <class E, int... kIndices>
const std::vector<std::string>& EnumNames(std::integer_sequence<int, kIndices...>) {
  static const auto names = ParseEnumNames(EnumNamesText<static_cast<E>(kIndices + kFirstNamedMember)...>());
  return names;
}

}  // namespace detail

// Returns the enumerator's name, for logs and messages. Returns the number if the value has no enumerator or is outside
// -16 to 255.
template <class E>
  requires std::is_enum_v<E>
std::string EnumName(E value) {
  return detail::EnumNameAt(detail::EnumNames<E>(std::make_integer_sequence<int, detail::kNamedMembers>()),
                            static_cast<long long>(value));
}

}  // namespace qs
