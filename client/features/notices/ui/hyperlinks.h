#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

#include "base/guid.h"

namespace qs::notices {

// A link as a notice writes it: "[our terms](https://example.com/terms)". Places count bytes of that text.
struct InTextHyperLink {
  std::string Id = NewGuid();
  std::string Text;
  std::size_t TextStartIndex = 0;
  std::string Link;
  std::size_t LinkStartIndex = 0;

  // Of the opening bracket, and of the closing parenthesis.
  std::size_t StartOfHyperlinkIndex() const { return TextStartIndex - 1; }
  std::size_t EndOfHyperlinkIndex() const { return LinkStartIndex + Link.size(); }
};

// Only addresses of the web make links. The text is searched by hand, since a regular expression takes stack for each
// letter, and the backend decides how many there are.
struct HyperlinkUtil {
  enum class AddressEnd { FirstParenthesis, LastParenthesisOfWord };

  static bool HasHyperlink(std::string_view text) { return !GetHyperlinks(text).empty(); }
  static std::vector<InTextHyperLink> GetHyperlinks(std::string_view text,
                                                    AddressEnd end = AddressEnd::FirstParenthesis);
};

// As a label shows it: with its id, and without the address.
std::string& AppendRichLink(std::string& text, const InTextHyperLink& link);

}  // namespace qs::notices
