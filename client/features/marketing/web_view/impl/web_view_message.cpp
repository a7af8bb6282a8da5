/*
 * Splits an address into scheme, path and arguments. Escapes are resolved only after the
 * splitting, so an escaped separator stays part of its value.
 */
#include "client/features/marketing/web_view/impl/web_view_message.h"

#include <string_view>
#include <vector>

#include "base/text.h"
#include "engine/net/url.h"

namespace qs::marketing {
namespace {

void ReadArgument(const std::string& text, std::map<std::string, std::string>& arguments) {
  const std::vector<std::string> parts = Split(text, '=');
  // "flag" has no "=" and is dropped. From "a=1=2" only the 1 is kept.
  if (parts.size() < 2) return;
  const std::string value = UnescapeUrl(parts[1]);
  const auto [argument, isNew] = arguments.emplace(UnescapeUrl(parts[0]), value);
  if (!isNew) argument->second += ',' + value;
}

}  // namespace

// Some pages leave out one slash or both.
WebViewMessage WebViewMessage::Read(const std::string& address) {
  for (const std::string_view separator : {"://", ":/", ":"}) {
    const std::size_t end = address.find(separator);
    if (end == std::string::npos) continue;
    const std::vector<std::string> rest =
        Split(ReplaceAll(std::string_view(address).substr(end + separator.size()), separator, ""), '?');
    WebViewMessage message{.Scheme = address.substr(0, end)};
    // If nothing but slashes is left, find_last_not_of gives npos, and adding 1 wraps it to 0,
    // which makes the path empty.
    message.Path = UnescapeUrl(rest[0].substr(0, rest[0].find_last_not_of('/') + 1));
    if (rest.size() > 1) {
      for (const std::string& each : Split(rest[1], '&')) ReadArgument(each, message.Arguments);
    }
    return message;
  }
  return {};
}

}  // namespace qs::marketing
