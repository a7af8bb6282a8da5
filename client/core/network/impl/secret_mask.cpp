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

bool IsWebAddress(std::string_view text) {
  constexpr std::string_view kSchemes[] = {"http:", "https:", "ws:", "wss:"};
  return std::ranges::any_of(
      kSchemes, [&](std::string_view each) { return EqualsIgnoreCase(text.substr(0, each.size()), each); });
}

}  // namespace

// Cut by hand, since the address may be malformed, or have its slashes escaped as in JSON.
std::string AddressForLog(std::string_view address) {
  std::string shown(address.substr(0, address.find_first_of("?#")));
  const std::size_t host = shown.find_first_not_of(":/\\", shown.find(':'));
  const std::size_t at = shown.rfind('@', shown.find('/', host));
  if (at != std::string::npos && at >= host) shown.erase(host, at + 1 - host);
  return shown;
}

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
    if (IsWebAddress(name)) {
      masked.append(json.substr(copied, at + 1 - copied));
      copied = json[end - 1] == '"' ? end - 1 : end;  // a text that was cut off has no closing quote
      masked.append(AddressForLog(json.substr(at + 1, copied - at - 1)));
    }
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
