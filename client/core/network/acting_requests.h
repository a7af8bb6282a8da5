#pragma once

#include <span>
#include <string_view>

#include "api/runtime/http_request.h"

namespace qs::network {

// Whether the backend may take something from the player or give him something. Other requests only read or log.
bool MayAct(const api::HttpRequest& request);

// The paths of the requests that the client sends only once, even if their response is lost.
std::span<const std::string_view> NeverRepeated();

}  // namespace qs::network
