/*
 * Turns the bytes of a text file into UTF-8. The byte-order mark decides the path: UTF-8 only
 * loses its mark, UTF-16 is decoded unit by unit and encoded again, and bytes without a mark are
 * returned unchanged.
 */
#include "engine/files/files.h"

#include <cstddef>

namespace qs {
namespace {

// The first byte holds the length and the top bits, each further byte six more bits: 0x20AC
// becomes E2 82 AC.
void AppendUtf8(std::string& text, char32_t character) {
  const auto put = [&](unsigned byte) { text += static_cast<char>(byte); };
  const auto follow = [&](int shift) { put(0x80 | (character >> shift & 0x3F)); };
  if (character < 0x80) return put(character);
  if (character < 0x800) {
    put(0xC0 | character >> 6);
  } else if (character < 0x10000) {
    put(0xE0 | character >> 12);
    follow(6);
  } else {
    put(0xF0 | character >> 18);
    follow(12);
    follow(6);
  }
  follow(0);
}

constexpr char32_t kReplacement = 0xFFFD;

// An unpaired surrogate becomes the replacement character.
std::string FromUtf16(std::string_view bytes, bool bigEndian) {
  std::string text;
  const auto unit = [&](std::size_t at) -> char32_t {
    const auto first = static_cast<unsigned char>(bytes[at]);
    const auto second = static_cast<unsigned char>(bytes[at + 1]);
    return bigEndian ? first << 8 | second : second << 8 | first;
  };
  // A single byte left over at the end is dropped.
  for (std::size_t at = 0; at + 1 < bytes.size(); at += 2) {
    char32_t character = unit(at);
    if (character >= 0xD800 && character < 0xE000) {
      // A low surrogate that comes first, or a high one at the end, gets 0 here and so never
      // counts as a pair.
      const char32_t low = character < 0xDC00 && at + 3 < bytes.size() ? unit(at + 2) : 0;
      const bool isPair = low >= 0xDC00 && low < 0xE000;
      // D83D DE00 gives 0x10000 + 0xF400 + 0x200 = 0x1F600.
      character = isPair ? 0x10000 + ((character - 0xD800) << 10) + (low - 0xDC00) : kReplacement;
      if (isPair) at += 2;
    }
    AppendUtf8(text, character);
  }
  return text;
}

}  // namespace

std::string IFiles::ReadText(const std::string& path) const { return DecodeText(Read(path)); }

std::string DecodeText(std::string bytes) {
  if (bytes.starts_with("\xEF\xBB\xBF")) return bytes.substr(3);
  if (bytes.starts_with("\xFF\xFE")) return FromUtf16(std::string_view(bytes).substr(2), false);
  if (bytes.starts_with("\xFE\xFF")) return FromUtf16(std::string_view(bytes).substr(2), true);
  return bytes;
}

}  // namespace qs
