#pragma once

#include <string>
#include <string_view>

namespace qs::network {

inline constexpr const char* kMask = "***";

// Whether a header, a query parameter or a JSON member of that name may not be read by others.
bool IsSecret(std::string_view name);

// A JSON text, or one that was to be JSON, without the values of such members.
std::string MaskSecrets(std::string_view json);

}  // namespace qs::network
