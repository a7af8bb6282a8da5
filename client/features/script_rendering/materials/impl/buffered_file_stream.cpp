/*
 * Reads numbers and blocks of bytes from a file through a window of at most 1 MiB. The public
 * reads check that enough bytes remain and then call Read(), which copies from the window and
 * refills it when the position lies outside. Blocks also use up an allowance that depends on the
 * file's length, which limits how much a small file can make the program load.
 */
#include "client/features/script_rendering/materials/buffered_file_stream.h"

#include <algorithm>

#include "client/features/script_rendering/materials/impl/bytes.h"
#include "engine/files/files.h"
#include "engine/platform.h"

namespace qs::script_rendering {
namespace {

constexpr std::int64_t kBufferSize = 1 << 20;

// Several assets of an intact file may share their data.
constexpr std::int64_t kTimesToReadAFile = 8;
// A file of 1 MiB may thus give 8 + 16 = 24 MiB of blocks in total.
constexpr std::int64_t kExtraBytesToRead = 16 << 20;

}  // namespace

BufferedFileStream::BufferedFileStream(const std::string& path)
    : BufferedFileStream(Platform::Get<IFiles>().OpenToRead(path)) {}

BufferedFileStream::BufferedFileStream(std::unique_ptr<std::istream> file) : _file(std::move(file)) {
  _file->seekg(0, std::ios::end);
  // tellg() returns -1 on failure. The length is 0 then, and reading even one byte throws.
  _length = std::max<std::int64_t>(_file->tellg(), 0);
  _allowance = _length * kTimesToReadAFile + kExtraBytesToRead;
}

std::vector<std::uint8_t> BufferedFileStream::ReadBytes(std::int64_t count) {
  ExpectRemaining(count);
  // Both checks come before the vector is made, so an absurd count fails without allocating its
  // memory.
  if (count > _allowance) throw FormatException("The file points to the same data too often.");
  _allowance -= count;
  std::vector<std::uint8_t> bytes(static_cast<std::size_t>(count));
  Read(reinterpret_cast<char*>(bytes.data()), count);
  return bytes;
}

std::vector<std::uint8_t> BufferedFileStream::ReadBytes(std::int64_t count, std::int64_t offset) {
  Seek(offset);
  return ReadBytes(count);
}

template <class T>
T BufferedFileStream::ReadNumber() {
  ExpectRemaining(sizeof(T));
  T value;
  Read(reinterpret_cast<char*>(&value), sizeof(T));
  return value;
}

std::uint32_t BufferedFileStream::ReadUint32() { return ReadNumber<std::uint32_t>(); }
std::int32_t BufferedFileStream::ReadInt32() { return ReadNumber<std::int32_t>(); }
std::uint16_t BufferedFileStream::ReadUint16() { return ReadNumber<std::uint16_t>(); }
float BufferedFileStream::ReadFloat() { return ReadNumber<float>(); }
std::uint32_t BufferedFileStream::ReadUint32BE() { return SwapBytes(ReadUint32()); }

void BufferedFileStream::ExpectRemaining(std::int64_t count) const {
  // The subtraction cannot overflow, because the tests before it have put the position between 0
  // and the length.
  if (count < 0 || _position < 0 || _position > _length || count > _length - _position) {
    throw FormatException("The file has no " + std::to_string(count) + " bytes at " + std::to_string(_position) + ".");
  }
}

void BufferedFileStream::Read(char* target, std::int64_t count) {
  while (count > 0) {
    const std::int64_t skipped = _position - _bufferOffset;
    const auto buffered = static_cast<std::int64_t>(_buffer.size());
    // A read may cross the window's end. With 2 bytes left of the 4 wanted, the loop copies 2,
    // refills at the new position and copies the other 2.
    if (skipped < 0 || skipped >= buffered) {
      _bufferOffset = _position;
      _buffer.resize(static_cast<std::size_t>(std::min(kBufferSize, _length - _position)));
      // Flags left by an earlier failure would make the seek and the read fail too.
      _file->clear();
      _file->seekg(_position);
      if (!_file->read(_buffer.data(), static_cast<std::streamsize>(_buffer.size()))) {
        // Without this, a later read would take the partly filled window for the file's data.
        _buffer.clear();
        throw IoException("The file cannot be read at " + std::to_string(_position) + ".");
      }
      continue;
    }
    const std::int64_t taken = std::min(count, buffered - skipped);
    std::copy_n(_buffer.begin() + skipped, taken, target);
    target += taken;
    count -= taken;
    _position += taken;
  }
}

}  // namespace qs::script_rendering
