/*
 * Computes CRC-32C checksums of bytes in memory or of a whole file, which is read in pieces so
 * that its size does not matter.
 */
#include "client/core/assets/cache/crc_checker.h"

#include <istream>

#include "engine/device/crc32c.h"
#include "engine/files/files.h"
#include "engine/platform.h"

namespace qs::assets {

std::uint32_t FastCrc32Checker::GetCrc(std::string_view bytes) const { return ExtendCrc32c(0, bytes); }

std::uint32_t FastCrc32Checker::GetCrcOfFile(const std::string& path) const {
  const auto file = Platform::Get<IFiles>().OpenToRead(path);
  std::string piece(256 * 1024, '\0');
  std::uint32_t crc = 0;
  // The last piece is usually short and puts the stream in a failed state, so the loop goes by the
  // count.
  while (file->read(piece.data(), std::ssize(piece)).gcount() > 0) {
    crc = ExtendCrc32c(crc, std::string_view(piece).substr(0, file->gcount()));
  }
  if (file->bad()) throw IoException("Cannot read " + path + " to its end");
  return crc;
}

}  // namespace qs::assets
