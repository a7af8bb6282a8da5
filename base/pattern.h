#pragma once

#include <string>
#include <string_view>

namespace qs {

// What the patterns of numbers and times have in common: 'quoted', "quoted" and \escaped characters stand for
// themselves. Moves one such stretch from the front of the pattern to the text; answers false when there is none.
// Throws FormatException where its end is missing.
bool TakeLiteral(std::string_view& pattern, std::string& text);

// At least that many digits, with zeros in front.
std::string Padded(std::string digits, std::size_t least);
inline std::string Padded(int number, std::size_t least) { return Padded(std::to_string(number), least); }

}  // namespace qs
