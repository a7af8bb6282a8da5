#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace video_decoder {

// Decodes a wave file with 8, 16, 24 or 32 bits a sample, or with floats.
class WaveDecoder {
 public:
  // Returns null for any other data. The data must outlive the decoder.
  static std::unique_ptr<WaveDecoder> Open(std::span<const std::uint8_t> file);

  std::int32_t SampleRate() const { return _sampleRate; }
  std::int32_t Channels() const { return _channels; }
  std::int32_t Cells() const;  // samples of one channel
  std::int32_t BitDepth() const { return _bitDepth; }

  // Returns the number of samples, with interleaved channels; 0 at the end.
  std::int32_t DecodeNextFrame();
  const std::vector<float>& Samples() const { return _samples; }
  void SeekStart() { _position = 0; }

 private:
  std::size_t BytesPerSample() const { return static_cast<std::size_t>(_bitDepth) / 8; }
  float SampleAt(std::size_t position) const;

  std::span<const std::uint8_t> _data;
  bool _hasFloats = false;
  std::int32_t _sampleRate = 0;
  std::int32_t _channels = 0;
  std::int32_t _bitDepth = 0;
  std::size_t _position = 0;    // in bytes
  std::vector<float> _samples;  // of the last frame
};

}  // namespace video_decoder
