#pragma once

#include <cstdint>
#include <istream>
#include <memory>
#include <vector>

namespace qs::script_rendering {

// Reads a file in any order. Numbers are little-endian. What lies beyond the end of the file reads as zero, but no more
// than the file's length is ever allocated.
class BufferedFileStream {
 public:
  explicit BufferedFileStream(std::unique_ptr<std::istream> file);

  std::int64_t Length() const { return _length; }
  std::int64_t Position() const { return _position; }
  void Seek(std::int64_t position) { _position = position; }
  bool DataRemaining() const { return _position < _length; }

  // Throws FormatException if the count is negative or larger than the file.
  std::vector<std::uint8_t> ReadBytes(std::int64_t count);
  std::vector<std::uint8_t> ReadBytes(std::int64_t count, std::int64_t offset);
  std::uint32_t ReadUint32();
  std::int32_t ReadInt32();
  std::uint16_t ReadUint16();
  float ReadFloat();
  std::uint32_t ReadUint32BE();

 private:
  std::unique_ptr<std::istream> _file;
  std::vector<char> _buffer;
  std::int64_t _length = 0;
  std::int64_t _position = 0;
};

}  // namespace qs::script_rendering
