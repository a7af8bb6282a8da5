#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace qs {

// The parts of an absolute address, as they stand in it.
struct Url {
  std::string Scheme;  // in small letters
  std::string Host;    // without the brackets of a numeric address
  std::uint16_t Port = 0;
  std::string Path;  // never empty
  std::string Query;

  bool IsEncrypted() const { return Scheme == "https" || Scheme == "wss"; }
  // As a "Host" header names them: the port only where it is not the scheme's own.
  std::string HostAndPort() const;

  // None when the text is no address.
  static std::optional<Url> Parse(const std::string& text);
};

// Percent-encodes all but letters, digits and "-._~", so that the text can be one part of a path.
std::string EscapeUrl(std::string_view text);
// Undoes it; what is no valid escape stays as it is.
std::string UnescapeUrl(std::string_view text);

}  // namespace qs
