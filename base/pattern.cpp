/*
 * Reads literals out of format patterns and pads digits with zeros.
 */
#include "base/pattern.h"

#include "base/exception.h"

namespace qs {

bool TakeLiteral(std::string_view& pattern, std::string& text) {
  if (pattern.empty() || std::string_view("'\"\\").find(pattern.front()) == std::string_view::npos) return false;
  const bool escaped = pattern.front() == '\\';
  const std::size_t end = escaped ? 2 : pattern.find(pattern.front(), 1);
  // Covers a missing closing quote, where find returns npos, and a lone backslash, where 2 exceeds
  // the size of 1.
  if (end > pattern.size()) throw FormatException("The format \"" + std::string(pattern) + "\" has no end.");
  // For 'am' h, end is 3, so "am" is appended and " h" remains.
  text += pattern.substr(1, end - 1);
  pattern.remove_prefix(escaped ? end : end + 1);
  return true;
}

std::string Padded(std::string digits, std::size_t least) {
  // "7" with least 3 becomes "007"; the check keeps the unsigned subtraction from wrapping around.
  if (digits.size() < least) digits.insert(0, least - digits.size(), '0');
  return digits;
}

}  // namespace qs
