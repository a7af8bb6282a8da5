#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "base/object.h"

namespace qs {
class Json;
}

namespace qs::script_rendering {

class BufferedFileStream;
class DeserializerAttributePack;
struct VideoAsset;

// A video that sprites can show. The video manager holds the encoded data.
class VideoTextureMaterial final : public Object {
 public:
  static constexpr std::uint32_t kNominalFramerate = 30;  // of the game's frame numbers

  VideoTextureMaterial(std::uint32_t width, std::uint32_t height, std::uint32_t scaledFrameRate, std::uint32_t hash,
                       const std::vector<std::uint8_t>& encoded);

  static std::shared_ptr<VideoTextureMaterial> Create(const DeserializerAttributePack& node);
  static std::shared_ptr<VideoTextureMaterial> Create(BufferedFileStream& stream, const Json& manifestEntry);
  static std::shared_ptr<VideoTextureMaterial> Create(const VideoAsset& asset);

  std::uint32_t Hash() const { return _hash; }
  std::uint32_t Width() const { return _width; }
  std::uint32_t Height() const { return _height; }
  std::uint32_t ScaledFrameRate() const { return _scaledFrameRate; }
  std::uint32_t EncodedSize() const { return _encodedSize; }
  // The video's own number for a frame of the game.
  std::uint32_t FrameOf(std::uint32_t gameFrame) const { return _frameRateScale ? gameFrame / _frameRateScale : 0; }

  void Dispose();

 private:
  const std::uint32_t _hash;
  const std::uint32_t _width;
  const std::uint32_t _height;
  const std::uint32_t _scaledFrameRate;  // of the encoded video
  const std::uint32_t _encodedSize;
  const std::uint32_t _frameRateScale;
};

}  // namespace qs::script_rendering
