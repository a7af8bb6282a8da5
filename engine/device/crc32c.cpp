/*
 * Extends a CRC-32C over more bytes, by processor instruction where available and by lookup tables
 * elsewhere. ExtendCrc32c gives the whole 8-byte words to the instruction and the remaining bytes
 * to the table code, which does all the work if there is no instruction. Both complement the value
 * on entry and on return, so a result can be passed as the next call's crc.
 */
#include "engine/device/crc32c.h"

#include <array>
#include <cstddef>
#include <cstring>

#if defined(__x86_64__)
#include <nmmintrin.h>
#elif defined(__ARM_FEATURE_CRC32)
#include <arm_acle.h>
#endif

namespace qs {
namespace {

// Row n holds the effect of a byte that is followed by n zero bytes, so that one step can take eight bytes.
constexpr auto kCastagnoli = [] {
  std::array<std::array<std::uint32_t, 256>, 8> rows{};
  for (std::uint32_t byte = 0; byte < 256; ++byte) {
    // The value carries over from row to row: each further row adds eight more shifts, the effect
    // of one more zero byte.
    std::uint32_t value = byte;
    for (auto& row : rows) {
      for (int bit = 0; bit < 8; ++bit) value = value >> 1 ^ (value & 1 ? 0x82F63B78 : 0);
      row[byte] = value;
    }
  }
  return rows;
}();

#if defined(__x86_64__) || defined(__ARM_FEATURE_CRC32)
std::uint64_t WordAt(const char* bytes) {
  std::uint64_t word;
  // Copying allows for text that does not start at a multiple of eight.
  std::memcpy(&word, bytes, sizeof word);
  return word;
}
#endif

#if defined(__x86_64__)
bool HasCrcInstruction() { return __builtin_cpu_supports("sse4.2"); }

// The attribute allows the instruction in this function alone, so HasCrcInstruction must be asked
// first. The size of words must be a multiple of 8, or the last read would pass the end.
[[gnu::target("sse4.2")]] std::uint32_t ExtendByWords(std::uint32_t crc, std::string_view words) {
  std::uint64_t value = ~crc;
  for (std::size_t at = 0; at < words.size(); at += 8) value = _mm_crc32_u64(value, WordAt(words.data() + at));
  return ~static_cast<std::uint32_t>(value);
}
#elif defined(__ARM_FEATURE_CRC32)
bool HasCrcInstruction() { return true; }

std::uint32_t ExtendByWords(std::uint32_t crc, std::string_view words) {
  std::uint32_t value = ~crc;
  for (std::size_t at = 0; at < words.size(); at += 8) value = __crc32cd(value, WordAt(words.data() + at));
  return ~value;
}
#else
bool HasCrcInstruction() { return false; }

std::uint32_t ExtendByWords(std::uint32_t crc, std::string_view words) { return ExtendCrc32cPortably(crc, words); }
#endif

}  // namespace

std::uint32_t ExtendCrc32c(std::uint32_t crc, std::string_view bytes) {
  if (!HasCrcInstruction()) return ExtendCrc32cPortably(crc, bytes);
  // For 21 bytes this is 16, which leaves 5 for the table code.
  const std::size_t whole = bytes.size() - bytes.size() % 8;
  return ExtendCrc32cPortably(ExtendByWords(crc, bytes.substr(0, whole)), bytes.substr(whole));
}

std::uint32_t ExtendCrc32cPortably(std::uint32_t crc, std::string_view bytes) {
  std::uint32_t value = ~crc;
  for (; bytes.size() >= 8; bytes.remove_prefix(8)) {
    std::uint64_t carried = value;
    value = 0;
    for (std::size_t at = 0; at < 8; ++at, carried >>= 8) {
      // The first byte has seven more after it in the step, so it uses row 7, and the last uses
      // row 0. The old value mixes into the first four bytes only; after four shifts carried is 0.
      value ^= kCastagnoli[7 - at][static_cast<unsigned char>(bytes[at] ^ carried)];
    }
  }
  for (const char each : bytes) value = value >> 8 ^ kCastagnoli[0][static_cast<unsigned char>(each ^ value)];
  return ~value;
}

}  // namespace qs
