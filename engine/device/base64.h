#pragma once

#include <string>
#include <string_view>

namespace qs {

std::string ToBase64(std::string_view bytes);
// White space is skipped; anything else that is not Base64 throws FormatException.
std::string FromBase64(std::string_view text);

// Uses the URL-safe alphabet, without padding.
std::string ToBase64Url(std::string_view bytes);

// Two lower-case digits a byte.
std::string ToHex(std::string_view bytes);

}  // namespace qs
