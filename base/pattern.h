#pragma once

#include <string>
#include <string_view>

namespace qs {

// In number and time patterns, 'quoted', "quoted" and \escaped characters are literals. Moves one literal from the
// front of the pattern to the text, or returns false if the pattern does not start with one. Throws FormatException if
// the literal is not terminated.
bool TakeLiteral(std::string_view& pattern, std::string& text);

// Pads with leading zeros to at least `least` digits.
std::string Padded(std::string digits, std::size_t least);
inline std::string Padded(int number, std::size_t least) { return Padded(std::to_string(number), least); }

}  // namespace qs
