#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace qs {

// Texts are UTF-8. Limits count UTF-16 units, since that is what the backend and the vendors count.
std::size_t Utf16Length(std::string_view text);

// The longest start of the text with at most that many units; a character is never split.
std::string_view TruncateUtf16(std::string_view text, std::size_t units);

// One value a character. A byte that belongs to none becomes U+FFFD, and so does a value that is no character.
std::u32string ToCodePoints(std::string_view text);
std::string ToUtf8(std::u32string_view characters);

// Letter case of ASCII letters only; for keys, headers and names on the wire.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
bool EqualsIgnoreCase(std::string_view a, std::string_view b);

std::string_view Trim(std::string_view text);
std::vector<std::string> Split(std::string_view text, char separator);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string ReplaceAll(std::string_view text, std::string_view what, std::string_view with);

}  // namespace qs
