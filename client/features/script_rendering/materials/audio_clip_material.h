#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "base/object.h"

namespace qs {
class Json;
}

namespace qs::script_rendering {

class BufferedFileStream;
class DeserializerAttributePack;
struct AudioAsset;

// A sound of a script game, which is decoded while it plays. Sample positions count each channel.
class AudioClipMaterial final : public Object {
 public:
  // Data that cannot be decoded gives a silent clip, whose length, rate and channels are 0.
  AudioClipMaterial(std::uint32_t format, std::uint32_t hash, std::vector<std::uint8_t> encoded);
  ~AudioClipMaterial() override;

  static std::shared_ptr<AudioClipMaterial> Create(const DeserializerAttributePack& node);
  static std::shared_ptr<AudioClipMaterial> Create(BufferedFileStream& stream, const Json& manifestEntry);
  static std::shared_ptr<AudioClipMaterial> Create(const AudioAsset& asset);

  std::uint32_t Hash() const { return _hash; }
  std::uint32_t Format() const { return _format; }
  int Cells() const { return _cells; }  // samples of one channel
  int SampleRate() const { return _sampleRate; }
  int Channels() const { return _channels; }

  // Fills the output with the samples from `position` on, and with silence where there are none. Thread-safe.
  void DecodeSampleRange(std::int64_t position, std::span<float> output);

  // Closes the decoder, after a read that is under way. Later reads are silent.
  void Dispose();

 private:
  class Decoder;

  const std::uint32_t _hash;
  const std::uint32_t _format;
  int _cells = 0;
  int _sampleRate = 0;
  int _channels = 0;
  const std::unique_ptr<Decoder> _decoder;
};

}  // namespace qs::script_rendering
