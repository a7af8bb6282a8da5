/*
 * Measures, cuts, converts and edits UTF-8 text. Utf16Length, TruncateUtf16 and ToCodePoints walk
 * the text with CharacterSize, which decides where a character ends and returns at least one byte,
 * so the loops advance even through broken input. The remaining functions work on bytes.
 * TruncateUtf16 and Trim return views into the caller's text, which must outlive them.
 */
#include "base/text.h"

#include <algorithm>

namespace qs {
namespace {

constexpr char32_t kReplacementCharacter = 0xFFFD;
constexpr std::string_view kWhiteSpace = " \t\r\n\v\f";

// Bytes of 0x80 and above stay unchanged, so multi-byte characters survive, and the locale has no
// influence.
char LowerLetter(char letter) { return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter + 32) : letter; }
char UpperLetter(char letter) { return letter >= 'a' && letter <= 'z' ? static_cast<char>(letter - 32) : letter; }

// Returns the size of the first character in bytes. An invalid byte counts as one, so broken text still has a length.
std::size_t CharacterSize(std::string_view text) {
  // The text must not be empty. The cast matters because char may be signed, which would make lead
  // bytes negative.
  const auto lead = static_cast<unsigned char>(text.front());
  // Bytes from 0x80 to 0xC1 cannot start a character and count as one.
  const std::size_t size = lead >= 0xF0 && lead < 0xF5 ? 4 : lead >= 0xE0 ? 3 : lead >= 0xC2 ? 2 : 1;
  // Bytes from 0xF5 up would pass as three-byte leads above. Without the size check, substr would
  // shorten the rest and a cut-off character would count as whole.
  if (lead >= 0xF5 || size > text.size()) return 1;
  const auto rest = text.substr(1, size - 1);
  return std::all_of(rest.begin(), rest.end(), [](char each) { return (each & 0xC0) == 0x80; }) ? size : 1;
}

// Four-byte characters lie above U+FFFF and take a surrogate pair in UTF-16.
std::size_t UnitsOf(std::size_t characterSize) { return characterSize == 4 ? 2 : 1; }

}  // namespace

std::size_t Utf16Length(std::string_view text) {
  std::size_t units = 0;
  while (!text.empty()) {
    const std::size_t size = CharacterSize(text);
    units += UnitsOf(size);
    text.remove_prefix(size);
  }
  return units;
}

std::string_view TruncateUtf16(std::string_view text, std::size_t units) {
  std::size_t end = 0;
  while (end < text.size()) {
    const std::size_t size = CharacterSize(text.substr(end));
    // Comparing before subtracting keeps the unsigned remainder from wrapping below zero.
    if (UnitsOf(size) > units) break;
    units -= UnitsOf(size);
    end += size;
  }
  return text.substr(0, end);
}

std::u32string ToCodePoints(std::string_view text) {
  std::u32string characters;
  while (!text.empty()) {
    const std::size_t size = CharacterSize(text);
    const auto lead = static_cast<unsigned char>(text.front());
    // The shift leaves the payload bits of the lead byte: 0x1F, 0x0F or 0x07 for two, three or
    // four bytes. For E2 82 AC, 0x2 grows to 0x82 and then to 0x20AC.
    char32_t character = size > 1 ? lead & (0x7F >> size) : lead < 0x80 ? lead : kReplacementCharacter;
    for (const char each : text.substr(1, size - 1)) character = character << 6 | (each & 0x3F);
    characters += character;
    text.remove_prefix(size);
  }
  return characters;
}

std::string ToUtf8(std::u32string_view characters) {
  std::string text;
  const auto add = [&](char32_t bits) { text += static_cast<char>(bits); };
  for (char32_t each : characters) {
    if (each > 0x10FFFF || (each >= 0xD800 && each < 0xE000)) each = kReplacementCharacter;
    // The branches write the bytes before the last; the shared line after them adds the final six
    // bits.
    if (each < 0x80) {
      add(each);
    } else if (each < 0x800) {
      add(0xC0 | each >> 6);
    } else if (each < 0x10000) {
      add(0xE0 | each >> 12);
      add(0x80 | (each >> 6 & 0x3F));
    } else {
      add(0xF0 | each >> 18);
      add(0x80 | (each >> 12 & 0x3F));
      add(0x80 | (each >> 6 & 0x3F));
    }
    if (each >= 0x80) add(0x80 | (each & 0x3F));
  }
  return text;
}

std::string ToLower(std::string_view text) {
  std::string lower(text);
  std::transform(lower.begin(), lower.end(), lower.begin(), LowerLetter);
  return lower;
}

std::string ToUpper(std::string_view text) {
  std::string upper(text);
  std::transform(upper.begin(), upper.end(), upper.begin(), UpperLetter);
  return upper;
}

bool EqualsIgnoreCase(std::string_view a, std::string_view b) {
  // Passing both ends makes texts of different length unequal instead of reading past the shorter
  // one.
  return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                    [](char one, char other) { return LowerLetter(one) == LowerLetter(other); });
}

std::string_view Trim(std::string_view text) {
  const std::size_t start = text.find_first_not_of(kWhiteSpace);
  if (start == std::string_view::npos) return {};
  return text.substr(start, text.find_last_not_of(kWhiteSpace) + 1 - start);
}

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  for (;;) {
    const std::size_t end = text.find(separator);
    // Without a further separator, end is npos and substr takes the rest. So n separators give n +
    // 1 parts, and an empty text gives one empty part.
    parts.emplace_back(text.substr(0, end));
    if (end == std::string_view::npos) return parts;
    text.remove_prefix(end + 1);
  }
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator) {
  std::string text;
  for (const std::string& part : parts) {
    // Compares addresses, not contents, so a later part equal to the first still gets its
    // separator.
    if (&part != &parts.front()) text += separator;
    text += part;
  }
  return text;
}

std::string ReplaceAll(std::string_view text, std::string_view what, std::string_view with) {
  std::string replaced;
  std::size_t at = 0;
  // An empty `what` would match without advancing and loop forever.
  for (std::size_t found; !what.empty() && (found = text.find(what, at)) != std::string_view::npos;) {
    replaced.append(text, at, found - at).append(with);
    at = found + what.size();
  }
  return replaced.append(text, at);
}

}  // namespace qs
