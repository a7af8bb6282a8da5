#pragma once

#include <string>
#include <string_view>

namespace qs::network {

inline constexpr const char* kMask = "***";

// Whether a header, query parameter or JSON member with this name holds a secret, or tells who the player is.
bool IsSecret(std::string_view name);

// An address without its user info, query and fragment, any of which may hold a token.
std::string AddressForLog(std::string_view address);

// Masks the values of secret members and the names of persons, and cuts web addresses like AddressForLog. Also works on
// malformed JSON, and on JSON within its texts.
std::string MaskSecrets(std::string_view json);

}  // namespace qs::network
