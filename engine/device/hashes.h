#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace qs {

// Checksums. The checksum of empty input is 0.
std::uint32_t Crc32(std::string_view bytes);   // as in zip files
std::uint32_t Crc32c(std::string_view bytes);  // Castagnoli's

// Digests are raw bytes; ToHex formats them.
std::string Md5(std::string_view bytes);
std::string Sha256(std::string_view bytes);
std::string HmacMd5(std::string_view key, std::string_view message);
std::string HmacSha256(std::string_view key, std::string_view message);

// Hashes the name of a parameter, state or event. The result is the same in every run and on every device.
constexpr std::uint32_t HashName(std::string_view name) {
  std::uint32_t hash = 2166136261u;
  for (const char each : name) hash = (hash ^ static_cast<unsigned char>(each)) * 16777619u;
  return hash;
}

// Identifies the version of a file: 128 bits, written as 32 hexadecimal digits.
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
