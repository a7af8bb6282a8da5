/*
 * Decompresses raw DEFLATE data with zlib into a buffer of fixed size, in rounds that each advance
 * a read and a write position.
 */
#include "engine/files/inflate.h"

#include <zlib.h>

#include <algorithm>
#include <limits>

#include "base/exception.h"
#include "base/scope_guard.h"

namespace qs {

std::vector<std::uint8_t> Inflate(std::span<const std::uint8_t> deflated, std::size_t maxBytes) {
  z_stream stream{};
  // Negative window bits tell zlib to expect neither a header nor a checksum.
  if (inflateInit2(&stream, -MAX_WBITS) != Z_OK) throw InvalidOperationException("There is no memory to decompress.");
  const ScopeGuard end([&] { inflateEnd(&stream); });

  // The whole limit is allocated at once, so `maxBytes` should be close to the expected size.
  std::vector<std::uint8_t> inflated(maxBytes);
  std::size_t read = 0, written = 0;
  // zlib counts in uInt, which may be narrower than size_t; larger buffers are therefore handed
  // over in several rounds.
  const auto count = [](std::size_t bytes) {
    return static_cast<uInt>(std::min<std::size_t>(bytes, std::numeric_limits<uInt>::max()));
  };
  int result = Z_OK;
  while (result == Z_OK && written < maxBytes) {
    const uInt input = count(deflated.size() - read), output = count(maxBytes - written);
    stream.next_in = const_cast<Bytef*>(deflated.data() + read);
    stream.avail_in = input;
    stream.next_out = inflated.data() + written;
    stream.avail_out = output;
    result = inflate(&stream, Z_NO_FLUSH);  // Z_BUF_ERROR means that the data has ended
    read += input - stream.avail_in;
    written += output - stream.avail_out;
  }
  if (result != Z_OK && result != Z_STREAM_END && result != Z_BUF_ERROR) {
    throw FormatException("The compressed data is damaged.");
  }
  inflated.resize(written);
  return inflated;
}

}  // namespace qs
