#pragma once

#include <string>
#include <string_view>

namespace qs::network {

inline constexpr const char* kMask = "***";

// Whether a header, query parameter or JSON member with this name holds a secret.
bool IsSecret(std::string_view name);

// Masks the values of secret members. Also works on malformed JSON.
std::string MaskSecrets(std::string_view json);

}  // namespace qs::network
