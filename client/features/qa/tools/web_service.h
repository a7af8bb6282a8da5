#pragma once

#include <string>
#include <string_view>

#include "base/task.h"
#include "engine/net/web_transfer.h"

// Requests to web services that have nothing to do with the game's backend.
namespace qs::qa {

// Returns the response, even if it is an HTTP error. Throws a WebRequestFailedException if no complete one arrived.
Task<WebAnswer> SendToService(OutgoingRequest request);

// Returns the response's body. Throws WebRequestProtocolException for an HTTP error: "404: Not Found - its body".
std::string BodyOf(const WebAnswer& answer);

// Percent-encodes a name within a URL, but keeps its slashes.
std::string EscapeName(std::string_view name);

}  // namespace qs::qa
