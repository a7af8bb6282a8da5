#include "client/core/network/secret_mask.h"

#include <algorithm>

#include "base/text.h"

namespace qs::network {
namespace {

constexpr int kDeepest = 3;

// Finds the quote that begins or ends a text, which in JSON within a text is itself escaped: `"` at depth 0, `\"` at
// depth 1, `\\\"` at depth 2. Returns the position of the quote itself.
std::size_t FindQuote(std::string_view json, std::size_t begin, int depth) {
  for (std::size_t at = json.find('"', begin); at < json.size(); at = json.find('"', at + 1)) {
    std::size_t slashes = 0;
    while (slashes < at - begin && json[at - slashes - 1] == '\\') ++slashes;
    if (slashes % (std::size_t{2} << depth) == (std::size_t{1} << depth) - 1) return at;
  }
  return json.size();
}

std::size_t SkipSpace(std::string_view json, std::size_t begin) {
  return std::min(json.find_first_not_of(" \t\r\n", begin), json.size());
}

// A person's name, unlike a game's, stands beside an e-mail address or the name of a social network.
bool IsNameOfPerson(std::string_view json, std::size_t at, std::string_view name) {
  if (name != "name") return false;
  json = json.substr(0, json.find('}', at));
  json.remove_prefix(json.rfind('{', at) + 1);  // from the start of the text if there is no brace
  return json.find("\"email") != json.npos || json.find("\"network") != json.npos;
}

bool IsWebAddress(std::string_view text) {
  constexpr std::string_view kSchemes[] = {"http:", "https:", "ws:", "wss:"};
  return std::ranges::any_of(
      kSchemes, [&](std::string_view each) { return EqualsIgnoreCase(text.substr(0, each.size()), each); });
}

// Cuts an address, and masks JSON that is itself a text.
std::string MaskText(std::string_view text, int depth);

std::string MaskAtDepth(std::string_view json, int depth) {
  const std::size_t slashes = (std::size_t{1} << depth) - 1;
  const std::string quote = std::string(slashes, '\\') + '"';
  std::string masked;
  std::size_t copied = 0;
  const auto replace = [&](std::size_t begin, std::size_t end, const std::string& by) {
    masked.append(json.substr(copied, begin - copied)).append(by);
    copied = end;
  };
  for (std::size_t at = FindQuote(json, 0, depth); at < json.size(); at = FindQuote(json, at, depth)) {
    const std::size_t begin = at + 1;
    const std::size_t last = FindQuote(json, begin, depth);
    const std::size_t end = last < json.size() ? last - slashes : last;  // a text that was cut off has no closing quote
    const std::string_view name = json.substr(begin, end - begin);
    replace(begin, end, MaskText(name, depth));

    at = std::min(last + 1, json.size());
    const std::size_t colon = SkipSpace(json, at);
    if (colon == json.size() || json[colon] != ':') continue;
    if (!IsSecret(name) && !IsNameOfPerson(json, begin, name)) continue;
    const std::size_t value = SkipSpace(json, colon + 1);
    at = json.substr(value).starts_with(quote) ? FindQuote(json, value + quote.size(), depth) + 1
                                               : json.find_first_of(",]}[{ \t\r\n", value);
    at = std::min(at, json.size());
    if (at != value) replace(value, at, quote + kMask + quote);
  }
  return masked.append(json.substr(copied));
}

std::string MaskText(std::string_view text, int depth) {
  if (IsWebAddress(text)) return AddressForLog(text);
  return depth < kDeepest && text.find('"') != text.npos ? MaskAtDepth(text, depth + 1) : std::string(text);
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
  constexpr std::string_view kEndings[] = {"token", "tokenstring", "jwt", "authorization", "authorizationcode",
                                           "authorisationcode", "secret", "apikey", "developerkey", "receipt",
                                           "receiptdata", "signature", "sessionid", "sessiondata", "clientkey",
                                           "paymentmethod", "adyendata", "adyenresponse", "privatekey", "otp",
                                           // of the player, as a person
                                           "email", "emailaddress", "firstname", "lastname", "givenname", "familyname"};
  std::string plain = ToLower(name);
  std::erase_if(plain, [](char each) { return each == '_' || each == '-'; });
  // Most names differ in their last letter already, and the log asks for each member of each message.
  return !plain.empty() && std::ranges::any_of(kEndings, [&](std::string_view each) {
    return plain.back() == each.back() && plain.ends_with(each);
  });
}

std::string MaskSecrets(std::string_view json) { return MaskAtDepth(json, 0); }

}  // namespace qs::network
