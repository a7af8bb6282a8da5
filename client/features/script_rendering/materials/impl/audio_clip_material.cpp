#include "client/features/script_rendering/materials/audio_clip_material.h"

#include <algorithm>
#include <array>
#include <limits>
#include <mutex>

#include "base/log/log.h"
#include "client/features/script_rendering/files/universal_assets.h"
#include "client/features/script_rendering/materials/buffered_file_stream.h"
#include "client/features/script_rendering/materials/deserializer_attributes.h"
#include "client/features/script_rendering/materials/impl/manifest_entry.h"
#include "client/features/script_rendering/media/native_entry_points.h"

namespace qs::script_rendering {

// The native decoder, which can only go forward or back to the start, with the frames that it decoded last. Several
// voices may play the same clip on the audio thread while the main thread disposes it, so every call takes the lock.
class AudioClipMaterial::Decoder {
 public:
  explicit Decoder(std::vector<std::uint8_t> data) : _data(std::move(data)) {
    if (_data.size() > std::numeric_limits<std::int32_t>::max()) return;
    try {
      _handle = _native.Audio_OpenDecoder(_data.data(), static_cast<std::int32_t>(_data.size()));
    } catch (const NativeLibraryException& failure) {  // without sounds, the game can still be played
      Log::Warn(nullptr, "A sound cannot be decoded: {0}", failure);
    }
  }
  ~Decoder() { Close(); }

  bool IsOpen() const { return _handle != nullptr; }
  int Cells() { return _native.Audio_Cells(_handle); }
  int SampleRate() { return _native.Audio_SampleRate(_handle); }
  int Channels() { return _native.Audio_Channels(_handle); }
  void SetLength(std::int64_t samples) { _length = samples; }

  void Close() {
    const std::lock_guard lock(_lock);
    if (_handle) _native.Audio_CloseDecoder(_handle);
    _handle = nullptr;
    _data = {};
  }

  // Returns how many samples were there.
  std::size_t Read(std::int64_t position, std::span<float> output) {
    const std::lock_guard lock(_lock);
    std::size_t count = 0;
    while (_handle && count < output.size()) {
      const Block* block = FindBlock(position);
      if (!block) break;
      const std::int64_t skipped = position - block->Start;
      const std::int64_t taken = std::min(block->Size - skipped, static_cast<std::int64_t>(output.size() - count));
      std::copy_n(block->Samples.begin() + skipped, taken, output.begin() + static_cast<std::ptrdiff_t>(count));
      count += static_cast<std::size_t>(taken);
      position += taken;
    }
    return count;
  }

 private:
  struct Block {
    bool Contains(std::int64_t position) const { return Start <= position && position < Start + Size; }

    std::int64_t Start = 0;
    std::int64_t Size = 0;
    std::array<float, 2048> Samples;  // the library's largest frame
  };

  // Returns null at the end of the sound, and if decoding fails.
  const Block* FindBlock(std::int64_t position) {
    if (position < 0 || position >= _length) return nullptr;
    const auto found = std::ranges::find_if(_blocks, [&](const Block& each) { return each.Contains(position); });
    if (found != _blocks.end()) return &*found;
    Block& block = _blocks[_nextBlock];
    if (!DecodeAt(position, block)) return nullptr;
    _nextBlock = (_nextBlock + 1) % _blocks.size();
    return &block;
  }

  bool DecodeAt(std::int64_t position, Block& block) {
    if (_decoded > position) {
      _native.Audio_SeekStart(_handle);
      _decoded = 0;
    }
    while (true) {
      const std::int32_t count = _native.Audio_DecodeNextFrame(_handle);
      if (count <= 0) return false;
      if (static_cast<std::size_t>(count) > block.Samples.size() || _decoded + count > _length) {
        // The library has moved past this frame, so the next one would be taken for it. End the sound here instead.
        _length = _decoded;
        return false;
      }
      const std::int64_t start = _decoded;
      _decoded += count;
      if (position >= _decoded) continue;
      const float* samples = _native.Audio_GetDecodedSamples(_handle, count);
      if (!samples) return false;
      std::copy_n(samples, count, block.Samples.begin());
      block.Start = start;
      block.Size = count;
      return true;
    }
  }

  NativeEntryPoints& _native = NativeEntryPoints::Get();
  std::mutex _lock;
  std::vector<std::uint8_t> _data;  // the library reads from it until the decoder is closed
  NativeEntryPoints::AudioDecoder _handle = nullptr;
  std::int64_t _length = 0;   // what can be decoded; all positions in this class count the samples of all channels
  std::int64_t _decoded = 0;  // where the next frame starts
  std::array<Block, 5> _blocks;
  std::size_t _nextBlock = 0;
};

AudioClipMaterial::AudioClipMaterial(std::uint32_t format, std::uint32_t hash, std::vector<std::uint8_t> encoded)
    : _hash(hash), _format(format), _decoder(std::make_unique<Decoder>(std::move(encoded))) {
  if (!_decoder->IsOpen()) return;
  const int cells = _decoder->Cells(), sampleRate = _decoder->SampleRate(), channels = _decoder->Channels();
  if (cells <= 0 || sampleRate <= 0 || channels <= 0) return;
  _cells = cells;
  _sampleRate = sampleRate;
  _channels = channels;
  _decoder->SetLength(std::int64_t{cells} * channels);
}

AudioClipMaterial::~AudioClipMaterial() = default;

std::shared_ptr<AudioClipMaterial> AudioClipMaterial::Create(const DeserializerAttributePack& node) {
  return Make<AudioClipMaterial>(node.Uint32("Format"), node.Uint32("Hash"), node.Require("Waveform").RawData);
}

std::shared_ptr<AudioClipMaterial> AudioClipMaterial::Create(BufferedFileStream& stream, const Json& manifestEntry) {
  return Make<AudioClipMaterial>(RequireUint(manifestEntry, "Format"), RequireUint(manifestEntry, "Hash"),
                                 ReadData(manifestEntry, stream));
}

std::shared_ptr<AudioClipMaterial> AudioClipMaterial::Create(const AudioAsset& asset) {
  BufferedFileStream file(asset.LocalPath());
  return Make<AudioClipMaterial>(0, asset.Hash, file.ReadBytes(file.Length()));
}

void AudioClipMaterial::DecodeSampleRange(std::int64_t position, std::span<float> output) {
  const std::size_t count = _decoder->Read(position, output);
  std::ranges::fill(output.subspan(count), 0.0f);
}

void AudioClipMaterial::Dispose() { _decoder->Close(); }

}  // namespace qs::script_rendering
