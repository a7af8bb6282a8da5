#include "client/features/shop/webstore/impl/callback_address.h"

#include <algorithm>

#include "base/text.h"
#include "client/features/shop/webstore/app_charge_constants.h"

namespace qs::shop {
namespace {

constexpr std::string_view kScheme = "https://";

std::string EscapeUnprintable(std::string_view text) {
  std::string escaped;
  for (const char& each : text) {
    const bool isPrintable = each > ' ' && each <= '~';
    escaped += isPrintable ? std::string(1, each) : EscapeUrl({&each, 1});
  }
  return escaped;
}

}  // namespace

std::optional<Url> ParseCallback(std::string_view escaped, const std::vector<std::string>& hosts) {
  const std::string text = EscapeUnprintable(UnescapeUrl(escaped));
  std::optional<Url> url = Url::Parse(text);
  if (!url) return std::nullopt;
  url->Host = ToLower(url->Host);

  // The host must directly follow the scheme, exactly as it was parsed. This refuses user info, escaped hosts and
  // anything else that a browser could read differently.
  const std::string start = std::string(kScheme) + url->Host;
  const std::string_view rest = std::string_view(text).substr(std::min(start.size(), text.size()));
  const bool isPlain = EqualsIgnoreCase(text.substr(0, start.size()), start) &&
                       (rest.empty() || std::string_view(":/?#").find(rest.front()) != std::string_view::npos);
  const bool isKnown = std::ranges::any_of(hosts, [&](const auto& each) { return ToLower(each) == url->Host; });
  return isPlain && isKnown ? url : std::nullopt;
}

// Built from the parsed parts, so that what is opened is what was checked. Without a port, it is the usual one.
std::string AddCodeToCallback(const Url& callback, const std::string& code, const std::string& privateKey) {
  std::string address = std::string(kScheme) + callback.Host + callback.Path;
  address += std::string("?") + AppChargeConstants::OtpKey + '=' + EscapeUrl(code);
  if (!privateKey.empty()) address += std::string("&") + AppChargeConstants::PrivateKey + '=' + EscapeUrl(privateKey);
  if (!callback.Fragment.empty()) address += '#' + callback.Fragment;
  return address;
}

}  // namespace qs::shop
