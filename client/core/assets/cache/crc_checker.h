#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/object.h"

namespace qs::assets {

// Computes the checksum of downloaded files. May be used from any thread.
class FastCrc32Checker final : public Object {
 public:
  // CRC-32C; 0 for empty input.
  std::uint32_t GetCrc(std::string_view bytes) const;
  // Reads the file in pieces. Throws IoException.
  std::uint32_t GetCrcOfFile(const std::string& path) const;
};

}  // namespace qs::assets
