#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <mutex>
#include <span>

#include "sandbox/libraries/video_decoder/video.h"

namespace video_decoder {

// Copies the requested frames of the videos into the application's textures. Thread-safe.
class VideoScreen {
 public:
  using Textures = std::array<void*, Video::kPlanes>;  // handles of the application; null for a plane that is not shown
  using Upload = void (*)(void* texture, const std::uint8_t* pixels, std::int32_t size);

  static VideoScreen& Instance();

  void SetUpload(Upload upload);
  void Load(std::uint32_t video, std::span<const std::uint8_t> file);
  void Unload(std::uint32_t video);
  // Null if there is no such video. Valid until it is unloaded.
  const Parameters* GetParameters(std::uint32_t video);

  void Attach(std::uint32_t sprite, std::uint32_t video, const Textures& textures);
  void Detach(std::uint32_t sprite);
  void Request(std::uint32_t sprite, int frame);
  void Draw();
  void Reset();

 private:
  static constexpr int kNoFrame = -1;

  struct Sprite {
    std::uint32_t Video = 0;
    VideoScreen::Textures Textures{};
    int RequestedFrame = kNoFrame;
    int ShownFrame = kNoFrame;
  };

  std::mutex _lock;
  Upload _upload = nullptr;
  std::map<std::uint32_t, Video> _videos;
  std::map<std::uint32_t, Sprite> _sprites;
};

}  // namespace video_decoder
