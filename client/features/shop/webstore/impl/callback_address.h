#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/net/url.h"

namespace qs::shop {

// Parses the URL-escaped callback of a link. Returns nullopt unless it is an https address on one of the hosts.
std::optional<Url> ParseCallback(std::string_view escaped, const std::vector<std::string>& hosts);

// The address that logs the player in to the web store. It is a secret.
std::string AddCodeToCallback(const Url& callback, const std::string& code, const std::string& privateKey);

}  // namespace qs::shop
