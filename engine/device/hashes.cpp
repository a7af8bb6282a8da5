/*
 * Computes checksums with zlib and ExtendCrc32c, and digests with OpenSSL. The digest functions
 * choose an algorithm and leave the work to two helpers that return raw bytes. Hash128 builds on
 * them: a text becomes its MD5, then 32 hexadecimal digits, then two 64-bit halves, and ToString
 * turns the halves back into digits.
 */
#include "engine/device/hashes.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <zlib.h>

#include <charconv>

#include "base/exception.h"
#include "engine/device/base64.h"
#include "engine/device/crc32c.h"

namespace qs {
namespace {

std::string Digest(const EVP_MD* kind, std::string_view bytes) {
  // The buffer needs its full size before OpenSSL writes into it: 16 bytes for MD5, 32 for
  // SHA-256.
  std::string digest(EVP_MD_get_size(kind), '\0');
  EVP_Digest(bytes.data(), bytes.size(), reinterpret_cast<unsigned char*>(digest.data()), nullptr, kind, nullptr);
  return digest;
}

std::string Hmac(const EVP_MD* kind, std::string_view key, std::string_view message) {
  std::string digest(EVP_MD_get_size(kind), '\0');
  HMAC(kind, key.data(), static_cast<int>(key.size()), reinterpret_cast<const unsigned char*>(message.data()),
       message.size(), reinterpret_cast<unsigned char*>(digest.data()), nullptr);
  return digest;
}

std::uint64_t ReadHex(std::string_view digits) {
  std::uint64_t value = 0;
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
  // Parsing stops without an error at the first character that is no digit, so "12g4" would pass
  // as 0x12 if the end were not compared too.
  if (error != std::errc() || end != digits.data() + digits.size()) {
    throw FormatException("\"" + std::string(digits) + "\" is not hexadecimal");
  }
  return value;
}

std::string BigEndian(std::uint64_t value) {
  std::string bytes;
  // The highest byte comes first, so the text reads in the same order as the digits of the number.
  for (int shift = 56; shift >= 0; shift -= 8) bytes += static_cast<char>(value >> shift);
  return bytes;
}

}  // namespace

std::uint32_t Crc32(std::string_view bytes) {
  return static_cast<std::uint32_t>(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

std::uint32_t Crc32c(std::string_view bytes) { return ExtendCrc32c(0, bytes); }

std::string Md5(std::string_view bytes) { return Digest(EVP_md5(), bytes); }
std::string Sha256(std::string_view bytes) { return Digest(EVP_sha256(), bytes); }
std::string HmacMd5(std::string_view key, std::string_view message) { return Hmac(EVP_md5(), key, message); }
std::string HmacSha256(std::string_view key, std::string_view message) { return Hmac(EVP_sha256(), key, message); }

Hash128 Hash128::Of(std::string_view text) { return Parse(ToHex(Md5(text))); }

Hash128 Hash128::Parse(std::string_view digits) {
  // With exactly 32 digits, each half has 16 digits of 4 bits and cannot overflow its 64 bits.
  if (digits.size() != 32) throw FormatException("\"" + std::string(digits) + "\" is not a hash of 32 digits");
  return {ReadHex(digits.substr(0, 16)), ReadHex(digits.substr(16))};
}

std::string Hash128::ToString() const { return ToHex(BigEndian(High) + BigEndian(Low)); }

}  // namespace qs
