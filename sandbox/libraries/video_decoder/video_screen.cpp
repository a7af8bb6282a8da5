/*
 * Keeps the loaded videos and the sprites that show them, and uploads a frame once a sprite asks
 * for another one. Request only notes the frame; Draw does the copying. A sprite knows its video
 * by number, so it may be attached before the video is loaded or stay after it is unloaded, and
 * Draw passes over it meanwhile. One lock guards all of this state.
 */
#include "sandbox/libraries/video_decoder/video_screen.h"

#include <set>

namespace video_decoder {

VideoScreen& VideoScreen::Instance() {
  static VideoScreen screen;
  return screen;
}

void VideoScreen::SetUpload(Upload upload) {
  const std::lock_guard lock(_lock);
  _upload = upload;
}

void VideoScreen::Load(std::uint32_t video, std::span<const std::uint8_t> file) {
  // Checks and copies the file before taking the lock, so a large video does not hold up Draw. If
  // the file is refused, an earlier video with this number stays.
  auto loaded = Video::Read(file);
  const std::lock_guard lock(_lock);
  if (loaded) _videos.insert_or_assign(video, *std::move(loaded));
}

void VideoScreen::Unload(std::uint32_t video) {
  const std::lock_guard lock(_lock);
  _videos.erase(video);
}

const Parameters* VideoScreen::GetParameters(std::uint32_t video) {
  const std::lock_guard lock(_lock);
  const auto found = _videos.find(video);
  // A map does not move its entries, so the address survives the loading of other videos.
  return found == _videos.end() ? nullptr : &found->second.GetParameters();
}

void VideoScreen::Attach(std::uint32_t sprite, std::uint32_t video, const Textures& textures) {
  const std::lock_guard lock(_lock);
  // Replaces the whole entry, which sets both frames back to kNoFrame. The next request is
  // therefore drawn even if it repeats the last number.
  _sprites[sprite] = {video, textures};
}

void VideoScreen::Detach(std::uint32_t sprite) {
  const std::lock_guard lock(_lock);
  _sprites.erase(sprite);
}

void VideoScreen::Request(std::uint32_t sprite, int frame) {
  const std::lock_guard lock(_lock);
  const auto found = _sprites.find(sprite);
  if (found != _sprites.end()) found->second.RequestedFrame = frame;
}

void VideoScreen::Draw() {
  // The lock is held during the uploads, so the upload function must not call back into this
  // class: the mutex is not recursive.
  const std::lock_guard lock(_lock);
  std::set<void*> filled;  // sprites can share textures
  for (auto& [id, sprite] : _sprites) {
    const auto video = _videos.find(sprite.Video);
    // Comes before ShownFrame is set, so a request stays pending until there are both a video and
    // an upload function. Without any request both frames are -1, and nothing is drawn.
    if (!_upload || video == _videos.end() || sprite.ShownFrame == sprite.RequestedFrame) continue;
    sprite.ShownFrame = sprite.RequestedFrame;
    const auto planes = video->second.Planes(sprite.RequestedFrame);
    for (std::size_t i = 0; i < planes.size(); ++i) {
      void* const texture = sprite.Textures[i];
      // When several sprites share a texture in one pass, the one with the lowest number fills it.
      if (texture && filled.insert(texture).second) {
        _upload(texture, planes[i].data(), static_cast<std::int32_t>(planes[i].size()));
      }
    }
  }
}

void VideoScreen::Reset() {
  const std::lock_guard lock(_lock);
  // The videos and the upload function stay.
  _sprites.clear();
}

}  // namespace video_decoder
