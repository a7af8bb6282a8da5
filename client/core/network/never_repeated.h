#pragma once

#include <span>
#include <string_view>

namespace qs::network {

// The paths of the requests that the client sends only once, even if their response is lost.
std::span<const std::string_view> NeverRepeated();

}  // namespace qs::network
