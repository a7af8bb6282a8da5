/*
 * Converts bytes to Base64, its URL form and hex, and Base64 back to bytes. OpenSSL does the
 * Base64 coding; the code around it sizes the buffers, handles padding and rejects bad input.
 */
#include "engine/device/base64.h"

#include <openssl/evp.h>

#include <algorithm>
#include <cctype>

#include "base/exception.h"

namespace qs {

std::string ToBase64(std::string_view bytes) {
  // Every started group of three bytes takes four characters: 4 bytes give (4 + 2) / 3 * 4 = 8.
  // The zero that EVP_EncodeBlock adds falls on the string's own terminator.
  std::string text((bytes.size() + 2) / 3 * 4, '\0');
  EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), reinterpret_cast<const unsigned char*>(bytes.data()),
                  static_cast<int>(bytes.size()));
  return text;
}

std::string FromBase64(std::string_view text) {
  std::string digits;
  std::ranges::copy_if(text, std::back_inserter(digits), [](unsigned char each) { return !std::isspace(each); });
  // Without a '=' find returns npos, so the minimum is the full size and padding is 0.
  const auto end = std::min(digits.find('='), digits.size());
  const auto padding = digits.size() - end;
  const bool isPadded = padding <= 2 && digits.find_first_not_of('=', end) == std::string::npos;

  std::string bytes(digits.size() / 4 * 3, '\0');
  const int length =
      EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                      reinterpret_cast<const unsigned char*>(digits.data()), static_cast<int>(digits.size()));
  if (!isPadded || length != static_cast<int>(bytes.size()) || digits.size() % 4 != 0) {
    throw FormatException("The text is not Base64.");
  }
  // EVP_DecodeBlock counts padding as zero bytes: "TQ==" decodes to 3 bytes, of which 1 stays.
  bytes.resize(bytes.size() - padding);
  return bytes;
}

std::string ToBase64Url(std::string_view bytes) {
  std::string text = ToBase64(bytes);
  std::ranges::replace(text, '+', '-');
  std::ranges::replace(text, '/', '_');
  text.resize(std::min(text.find('='), text.size()));
  return text;
}

std::string ToHex(std::string_view bytes) {
  constexpr std::string_view kDigits = "0123456789abcdef";
  std::string text;
  // The unsigned type keeps bytes above 127 from giving a negative index.
  for (const unsigned char each : bytes) {
    text += kDigits[each >> 4];
    text += kDigits[each & 15];
  }
  return text;
}

}  // namespace qs
