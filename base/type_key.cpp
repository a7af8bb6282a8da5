/*
 * Cuts a type's name out of the signature text that the compiler gives for a template function,
 * and derives a short name from it. TypeKey hands out both.
 */
#include "base/type_key.h"

namespace qs {
namespace {

// Removes all qualifiers: "qs::List<qs::Item>" becomes "List<Item>".
std::string Shorten(std::string_view full) {
  std::string name;
  std::size_t word = 0;
  int parentheses = 0;
  for (std::size_t i = 0; i < full.size(); ++i) {
    if (full.substr(i, 2) == "::" && parentheses == 0) {
      // Drops the qualifier just written: "List<qs::" goes back to "List<". Inside parentheses
      // nothing is cut, so "(anonymous namespace)" goes as a whole.
      name.resize(word);
      ++i;
      continue;
    }
    const char c = full[i];
    if (c == '(') ++parentheses;
    if (c == ')') --parentheses;
    name += c;
    if (parentheses == 0 && (c == '<' || c == ',' || c == ' ')) word = name.size();
  }
  return name;
}

}  // namespace

TypeInfo detail::MakeTypeInfo(std::string_view prettyFunction) {
  const std::string_view mark = "[T = ";
  const auto begin = prettyFunction.find(mark) + mark.size();
  // Searches from the end, so that an array type such as "int[3]" keeps its own bracket.
  const std::string_view full = prettyFunction.substr(begin, prettyFunction.rfind(']') - begin);
  return {std::string(full), Shorten(full)};
}

const std::string& TypeKey::Name() const {
  static const std::string none = "none";
  return _info ? _info->Name : none;
}

const std::string& TypeKey::FullName() const {
  static const std::string none = "none";
  return _info ? _info->FullName : none;
}

}  // namespace qs
