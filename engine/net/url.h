#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace qs {

// The parts of an absolute URL, not decoded.
struct Url {
  std::string Scheme;  // in lower case
  std::string Host;    // without the brackets of an IPv6 address
  std::uint16_t Port = 0;
  std::string Path;  // never empty
  std::string Query;
  std::string Fragment;

  bool IsEncrypted() const { return Scheme == "https" || Scheme == "wss"; }
  // Formatted for a "Host" header: the scheme's default port is left out.
  std::string HostAndPort() const;

  // Returns nullopt for an invalid URL.
  static std::optional<Url> Parse(const std::string& text);
};

// Percent-encodes all but letters, digits and "-._~", so that the text can be one part of a path.
std::string EscapeUrl(std::string_view text);
// Reverses EscapeUrl; invalid escapes are left unchanged.
std::string UnescapeUrl(std::string_view text);

}  // namespace qs
