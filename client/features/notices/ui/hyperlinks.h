#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

#include "base/guid.h"

namespace qs::notices {

// A link as written in a notice: "[our terms](https://example.com/terms)". Indices are byte offsets into the text.
struct InTextHyperLink {
  std::string Id = NewGuid();
  std::string Text;
  std::size_t TextStartIndex = 0;
  std::string Link;
  std::size_t LinkStartIndex = 0;

  // The indices of the opening bracket and of the closing parenthesis.
  std::size_t StartOfHyperlinkIndex() const { return TextStartIndex - 1; }
  std::size_t EndOfHyperlinkIndex() const { return LinkStartIndex + Link.size(); }
};

// Only web addresses become links. The text is parsed by hand: a regular expression uses stack space for each
// character, and the backend controls the length of the text.
struct HyperlinkUtil {
  enum class AddressEnd { FirstParenthesis, LastParenthesisOfWord };

  static bool HasHyperlink(std::string_view text) { return !GetHyperlinks(text).empty(); }
  static std::vector<InTextHyperLink> GetHyperlinks(std::string_view text,
                                                    AddressEnd end = AddressEnd::FirstParenthesis);
};

// Appends the link as label markup: with its id and without its address.
std::string& AppendRichLink(std::string& text, const InTextHyperLink& link);

}  // namespace qs::notices
