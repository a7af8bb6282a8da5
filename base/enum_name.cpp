/*
 * Splits a compiler-written list of enum values into names and looks numbers up by position, where
 * entry 0 stands for kFirstNamedMember.
 */
#include "base/enum_name.h"

#include <string_view>

namespace qs::detail {

// The compiler writes "... [kValues = <(qs::Color)-1, qs::Color::Red, ...>]", with a cast for each unnamed value.
std::vector<std::string> ParseEnumNames(const char* prettyFunction) {
  std::string_view rest = prettyFunction;
  rest.remove_prefix(rest.find("= <") + 3);
  rest.remove_suffix(2);

  std::vector<std::string> names;
  while (!rest.empty()) {
    const std::string_view entry = rest.substr(0, rest.find(", "));
    rest.remove_prefix(std::min(rest.size(), entry.size() + 2));
    // An unnamed value adds an empty string, so that later names keep their index.
    // "qs::Color::Red" becomes "Red".
    names.emplace_back(entry.front() == '(' ? std::string_view() : entry.substr(entry.rfind(':') + 1));
  }
  return names;
}

std::string EnumNameAt(const std::vector<std::string>& names, long long number) {
  const long long index = number - kFirstNamedMember;
  // The range check must come first, as it guards the access to names.
  const bool isNamed = index >= 0 && index < kNamedMembers && !names[static_cast<std::size_t>(index)].empty();
  return isNamed ? names[static_cast<std::size_t>(index)] : std::to_string(number);
}

}  // namespace qs::detail
