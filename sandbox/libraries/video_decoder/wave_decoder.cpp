/*
 * Turns the samples of a wave file into floats, a batch at a time and without copying the file.
 * Open finds the format and the data among the chunks, refuses what SampleAt cannot convert, and
 * cuts the data to whole cells. DecodeNextFrame then moves a byte position through the data, which
 * SeekStart sets back. Numbers are copied as they lie in the file, so the code needs a
 * little-endian machine.
 */
#include "sandbox/libraries/video_decoder/wave_decoder.h"

#include <algorithm>
#include <cstring>
#include <limits>
#include <string_view>

namespace video_decoder {
namespace {

using Bytes = std::span<const std::uint8_t>;

constexpr std::size_t kMaxFrame = 2048;  // the application expects no more samples at once
constexpr std::size_t kChunkHeaderSize = 8;
constexpr std::size_t kFormatSize = 16;
constexpr int kMaxChannels = 64;

enum Encoding { kIntegers = 1, kFloats = 3 };

// Copies the bytes because the offset need not be aligned for T. The caller makes sure that the
// number lies within the bytes.
template <class T>
T NumberAt(Bytes bytes, std::size_t offset) {
  T value;
  std::memcpy(&value, bytes.data() + offset, sizeof(value));
  return value;
}

// Empty if there is no such chunk. A chunk that claims more than the file has ends with the file.
Bytes FindChunk(Bytes chunks, std::string_view name) {
  while (chunks.size() >= kChunkHeaderSize) {
    const bool isWanted = std::memcmp(chunks.data(), name.data(), name.size()) == 0;
    const std::size_t size = NumberAt<std::uint32_t>(chunks, 4);
    chunks = chunks.subspan(kChunkHeaderSize);
    if (isWanted) return chunks.first(std::min(size, chunks.size()));
    // Chunks are padded to an even length that their size leaves out: after a size of 5, 6 bytes
    // are skipped. The minimum keeps a wrong size from leading past the end.
    chunks = chunks.subspan(std::min(size + size % 2, chunks.size()));
  }
  return {};
}

}  // namespace

std::unique_ptr<WaveDecoder> WaveDecoder::Open(Bytes file) {
  constexpr std::size_t kFileHeaderSize = 12;
  if (file.size() < kFileHeaderSize || std::memcmp(file.data(), "RIFF", 4) != 0 ||
      std::memcmp(file.data() + 8, "WAVE", 4) != 0) {
    return nullptr;
  }
  const Bytes chunks = file.subspan(kFileHeaderSize), format = FindChunk(chunks, "fmt ");
  if (format.size() < kFormatSize) return nullptr;

  auto decoder = std::make_unique<WaveDecoder>();
  // The last field read begins at 14 and has 2 bytes, which is why the format must have at least
  // 16.
  const int encoding = NumberAt<std::uint16_t>(format, 0), bits = NumberAt<std::uint16_t>(format, 14);
  decoder->_hasFloats = encoding == kFloats;
  decoder->_channels = NumberAt<std::uint16_t>(format, 2);
  decoder->_sampleRate = NumberAt<std::int32_t>(format, 4);
  decoder->_bitDepth = bits;
  const bool isKnown = (encoding == kFloats && bits == 32) ||
                       (encoding == kIntegers && (bits == 8 || bits == 16 || bits == 24 || bits == 32));
  if (!isKnown || decoder->_channels < 1 || decoder->_channels > kMaxChannels || decoder->_sampleRate < 1) {
    return nullptr;
  }
  const Bytes data = FindChunk(chunks, "data");
  // With 16 bits and two channels a cell has 4 bytes, so 1003 bytes become 1000. The check above
  // has to come first, as it rules out a divisor of 0.
  decoder->_data = data.first(data.size() - data.size() % (decoder->BytesPerSample() * decoder->_channels));
  return decoder;
}

std::int32_t WaveDecoder::Cells() const {
  return static_cast<std::int32_t>(_data.size() / BytesPerSample() / static_cast<std::size_t>(_channels));
}

std::int32_t WaveDecoder::DecodeNextFrame() {
  // The limit counts the samples of all channels together: 2048 are 1024 cells in stereo. At the
  // end nothing is left, so the vector becomes empty and the result 0.
  _samples.resize(std::min(kMaxFrame, (_data.size() - _position) / BytesPerSample()));
  for (float& each : _samples) {
    each = SampleAt(_position);
    _position += BytesPerSample();
  }
  return static_cast<std::int32_t>(_samples.size());
}

float WaveDecoder::SampleAt(std::size_t position) const {
  if (_hasFloats) return NumberAt<float>(_data, position);
  // Silence is 128 here: 0 becomes -1, and 255 becomes 127 / 128.
  if (_bitDepth == 8) return static_cast<float>(_data[position] - 128) / 128;  // the only format without a sign
  std::uint32_t value = 0;
  // Puts the sample into the upper bytes, so its sign lands in the top bit and one divisor serves
  // 16, 24 and 32 bits. The 16-bit value 0x4000 becomes 0x40000000, which is 2^30 / 2^31 = 0.5.
  std::memcpy(reinterpret_cast<char*>(&value) + (4 - BytesPerSample()), _data.data() + position, BytesPerSample());
  // The minimum is negated as a float because its positive counterpart, 2^31, does not fit into an
  // int.
  return static_cast<float>(static_cast<std::int32_t>(value)) / -static_cast<float>(std::numeric_limits<int>::min());
}

}  // namespace video_decoder
