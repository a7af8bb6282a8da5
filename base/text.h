#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace qs {

// Texts are UTF-8. Limits count UTF-16 units, since that is what the backend and the vendors count.
std::size_t Utf16Length(std::string_view text);

// Returns the longest prefix with at most `units` UTF-16 units. Never splits a character.
std::string_view TruncateUtf16(std::string_view text, std::size_t units);

// Invalid bytes and invalid code points become U+FFFD.
std::u32string ToCodePoints(std::string_view text);
std::string ToUtf8(std::u32string_view characters);

// These handle only the case of ASCII letters; for keys, headers and wire names.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
bool EqualsIgnoreCase(std::string_view a, std::string_view b);

std::string_view Trim(std::string_view text);
std::vector<std::string> Split(std::string_view text, char separator);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string ReplaceAll(std::string_view text, std::string_view what, std::string_view with);

}  // namespace qs
