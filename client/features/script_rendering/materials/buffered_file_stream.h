#pragma once

#include <cstddef>
#include <cstdint>
#include <istream>
#include <memory>
#include <string>
#include <vector>

namespace qs::script_rendering {

// Reads a file in any order. Numbers are little-endian. All reads throw FormatException if the file ends too early.
class BufferedFileStream {
 public:
  // Throws IoException if there is no such file.
  explicit BufferedFileStream(const std::string& path);
  explicit BufferedFileStream(std::unique_ptr<std::istream> file);

  std::int64_t Length() const { return _length; }
  std::int64_t Position() const { return _position; }
  void Seek(std::int64_t position) { _position = position; }
  bool DataRemaining() const { return _position < _length; }

  // Also throws FormatException once these calls have returned many times the file's length: a damaged file could point
  // to the same data so often that memory runs out.
  std::vector<std::uint8_t> ReadBytes(std::int64_t count);
  std::vector<std::uint8_t> ReadBytes(std::int64_t count, std::int64_t offset);
  std::uint32_t ReadUint32();
  std::int32_t ReadInt32();
  std::uint16_t ReadUint16();
  float ReadFloat();
  std::uint32_t ReadUint32BE();  // big-endian

 private:
  template <class T>
  T ReadNumber();
  void ExpectRemaining(std::int64_t count) const;
  void Read(char* target, std::int64_t count);

  const std::unique_ptr<std::istream> _file;
  std::vector<char> _buffer;       // the part of the file that was read last
  std::int64_t _bufferOffset = 0;  // where that part starts
  std::int64_t _length = 0;
  std::int64_t _position = 0;
  std::int64_t _allowance = 0;  // what ReadBytes may still return
};

}  // namespace qs::script_rendering
