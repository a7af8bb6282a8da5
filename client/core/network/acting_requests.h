#pragma once

#include <span>
#include <string_view>

#include "api/runtime/http_request.h"

namespace qs::network {

// Whether the backend may take something from the player or give him something. Other requests only read or log.
bool MayAct(const api::HttpRequest& request);

// Whether the player uses, gets or loses something with it. The client sends the other acting requests in between, for
// example to store a setting.
bool TakesOrGives(const api::HttpRequest& request);

// Whether it fetches what a CatchUpStep names, or a part of that.
bool IsCatchUpFetch(const api::HttpRequest& request);

// Whether the backend does this only once, and refuses a repetition. If the response to the first attempt was lost, the
// refusal of the next one means success, and the response has no content.
bool IsDoneOnce(const api::HttpRequest& request);

// The paths of the requests that the client sends only once, even if their response is lost.
std::span<const std::string_view> NeverRepeated();

}  // namespace qs::network
