#include "client/core/network/impl/secret_mask.h"

#include <algorithm>

#include "base/text.h"

namespace qs::network {
namespace {

// Returns the position just past the closing quote of the string that starts at `begin`.
std::size_t EndOfText(std::string_view json, std::size_t begin) {
  std::size_t end = begin + 1;
  while (end < json.size() && json[end] != '"') end += json[end] == '\\' ? 2 : 1;
  return std::min(end + 1, json.size());
}

std::size_t EndOfValue(std::string_view json, std::size_t begin) {
  if (begin < json.size() && json[begin] == '"') return EndOfText(json, begin);
  return std::min(json.find_first_of(",]}[{ \t\r\n", begin), json.size());
}

std::size_t SkipSpace(std::string_view json, std::size_t begin) {
  return std::min(json.find_first_not_of(" \t\r\n", begin), json.size());
}

}  // namespace

bool IsSecret(std::string_view name) {
  // Match by suffix, because each backend and sign-in service names its tokens differently: "api_token", "accessToken".
  constexpr std::string_view kEndings[] = {"token",   "jwt",          "authorization", "authorizationcode",
                                           "secret",  "apikey",       "api_key",       "developer_key",
                                           "receipt", "receipt_data", "signature"};
  const std::string lower = ToLower(name);
  return std::ranges::any_of(kEndings, [&](std::string_view each) { return lower.ends_with(each); });
}

std::string MaskSecrets(std::string_view json) {
  std::string masked;
  std::size_t copied = 0;
  for (std::size_t at = json.find('"'); at < json.size(); at = json.find('"', at)) {
    const std::size_t end = EndOfText(json, at);
    const std::string_view name = json.substr(at + 1, std::max(end - at, std::size_t{2}) - 2);
    at = end;
    const std::size_t colon = SkipSpace(json, end);
    if (colon == json.size() || json[colon] != ':' || !IsSecret(name)) continue;
    const std::size_t value = SkipSpace(json, colon + 1);
    at = EndOfValue(json, value);
    if (at == value) continue;
    masked.append(json.substr(copied, value - copied)).append("\"").append(kMask).append("\"");
    copied = at;
  }
  return masked.append(json.substr(copied));
}

}  // namespace qs::network
