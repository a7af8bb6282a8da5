#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace qs {

// Checksums. That of no bytes is 0.
std::uint32_t Crc32(std::string_view bytes);   // the one of zip files
std::uint32_t Crc32c(std::string_view bytes);  // Castagnoli's

// Digests are raw bytes; ToHex writes them out.
std::string Md5(std::string_view bytes);
std::string Sha256(std::string_view bytes);
std::string HmacMd5(std::string_view key, std::string_view message);
std::string HmacSha256(std::string_view key, std::string_view message);

// The number that stands for a name of a parameter, state or event: the same in every run and on every device.
constexpr std::uint32_t HashName(std::string_view name) {
  std::uint32_t hash = 2166136261u;
  for (const char each : name) hash = (hash ^ static_cast<unsigned char>(each)) * 16777619u;
  return hash;
}

// Names the version of a file: 128 bits, written as 32 hexadecimal digits.
struct Hash128 {
  std::uint64_t High = 0;
  std::uint64_t Low = 0;

  static Hash128 Of(std::string_view text);
  // Throws FormatException.
  static Hash128 Parse(std::string_view digits);
  std::string ToString() const;

  friend constexpr auto operator<=>(const Hash128&, const Hash128&) = default;
};

}  // namespace qs
