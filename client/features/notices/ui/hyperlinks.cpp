#include "client/features/notices/ui/hyperlinks.h"

#include <algorithm>
#include <optional>

namespace qs::notices {
namespace {

constexpr auto kNowhere = std::string_view::npos;

// Returns the length in bytes of the first character if it is white space, otherwise 0.
std::size_t SpaceAt(std::string_view text) {
  static constexpr std::string_view kSpaces[] = {" ",      "\t",     "\n",     "\v",     "\f",     "\r",     "\u0085",
                                                 "\u00A0", "\u1680", "\u2000", "\u2001", "\u2002", "\u2003", "\u2004",
                                                 "\u2005", "\u2006", "\u2007", "\u2008", "\u2009", "\u200A", "\u2028",
                                                 "\u2029", "\u202F", "\u205F", "\u3000"};
  if (text.empty() || (text[0] > ' ' && text[0] <= '~')) return 0;
  const auto found = std::ranges::find_if(kSpaces, [&](std::string_view each) { return text.starts_with(each); });
  return found == std::end(kSpaces) ? 0 : found->size();
}

std::string_view FirstWordOf(std::string_view text) {
  std::size_t length = 0;
  while (length < text.size() && SpaceAt(text.substr(length)) == 0) ++length;
  return text.substr(0, length);
}

bool StartsWithScheme(std::string_view text) {
  if (!text.starts_with("http")) return false;
  const std::size_t end = text.find_first_not_of('s', 4);
  return end != kNowhere && text.substr(end).starts_with("://");
}

// Returns the address in parentheses at the start of the text, skipping leading white space. `searchedTo` is where the
// last search for a closing parenthesis ended without one. An address that starts before it has none either, and
// searching again for each would take quadratic time.
std::optional<std::string_view> AddressAt(std::string_view text, HyperlinkUtil::AddressEnd end,
                                          const char*& searchedTo) {
  while (const std::size_t space = SpaceAt(text)) text.remove_prefix(space);
  if (!text.starts_with('(')) return {};
  text.remove_prefix(1);
  if (text.data() < searchedTo || !StartsWithScheme(text)) return {};
  const bool endsEarly = end == HyperlinkUtil::AddressEnd::FirstParenthesis;
  if (!endsEarly) text = FirstWordOf(text);
  const std::size_t length = endsEarly ? text.find(')') : text.rfind(')');
  if (length != kNowhere) return text.substr(0, length);
  searchedTo = text.data() + text.size();
  return {};
}

}  // namespace

std::vector<InTextHyperLink> HyperlinkUtil::GetHyperlinks(std::string_view text, AddressEnd end) {
  std::vector<InTextHyperLink> links;
  const char* searchedTo = text.data();
  for (std::size_t next = 0;;) {
    const std::size_t open = text.find('[', next);
    const std::size_t close = text.find(']', open);
    if (close == kNowhere) return links;
    next = close + 1;
    const auto address = AddressAt(text.substr(next), end, searchedTo);
    if (!address) continue;
    links.push_back({.Text = std::string(text.substr(open + 1, close - open - 1)),
                     .TextStartIndex = open + 1,
                     .Link = std::string(*address),
                     .LinkStartIndex = static_cast<std::size_t>(address->data() - text.data())});
    next = links.back().EndOfHyperlinkIndex() + 1;
  }
}

std::string& AppendRichLink(std::string& text, const InTextHyperLink& link) {
  return text += "<link=\"" + link.Id + "\"><style=url>" + link.Text + "</style></link>";
}

}  // namespace qs::notices
