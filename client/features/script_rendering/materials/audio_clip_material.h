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

class AttributeAccessor;
class BufferedFileStream;
struct AudioAsset;

// A sound of a script game, which is decoded while it plays. Sample positions count each channel.
class AudioClipMaterial final : public Object {
 public:
  AudioClipMaterial(std::uint32_t format, std::uint32_t hash, std::vector<std::uint8_t> encoded);
  ~AudioClipMaterial() override;

  static std::shared_ptr<AudioClipMaterial> Create(const AttributeAccessor& node);
  static std::shared_ptr<AudioClipMaterial> Create(BufferedFileStream& stream, const Json& manifestEntry);
  static std::shared_ptr<AudioClipMaterial> Create(const AudioAsset& asset);

  std::uint32_t Hash() const;
  int Cells() const;  // samples of one channel
  int SampleRate() const;
  int Channels() const;

  // Fills the output with the samples from `position` on, and with silence where there are none. Thread-safe.
  void DecodeSampleRange(int position, std::span<float> output);

  // Closes the decoder, after a read that is under way. Later reads are silent.
  void Dispose();

 private:
  struct Decoder;

  const std::uint32_t _hash;
  const std::uint32_t _format;
  const std::unique_ptr<Decoder> _decoder;
};

}  // namespace qs::script_rendering
