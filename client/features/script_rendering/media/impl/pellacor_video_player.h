#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/features/script_rendering/media/external_video_manager.h"
#include "engine/media/video_player.h"
#include "engine/scene/fields.h"

namespace qs::script_rendering {

// Plays the client's videos on one sprite of the game. The page knows the sprite by a place in its scene, and the
// player by a name for that.
class PellacorVideoPlayer final : public Component {
 public:
  static PellacorVideoPlayer& Create(const std::string& sceneryId, GameObject& parent,
                                     ExternalVideoManager::ClipFinder findClip);

  // Where the sprite is. Applies from the next play on.
  void UpdateInternals(std::string tessalineFile, std::string tessalineNodePath);
  void SetTagsAndPlay(std::vector<std::string> tags);
  // Also cancels a play that still waits for its sprite or clip.
  void Stop();

 private:
  enum class VideoPlayerState { Reset, FindingSpriteId, PlayRequestMade, PlayActive, Complete };

  void OnUpdate(float seconds) override;

  void EnterStateFindingSpriteId();
  void HandleSpriteFound(int search, const std::string& answer);
  // Tries again in each frame until there are a sprite and a clip.
  void EnterStatePlayRequestMade();
  void EnterStatePlayActive(std::shared_ptr<VideoClip> clip);
  void EnterStateComplete();
  void ShowTarget(bool isVisible);
  void End();

  ExternalVideoManager::ClipFinder _findClip;
  Sibling<VideoPlayer> _videoPlayer;
  std::string _sceneryId;
  std::string _tessalineFile;
  std::string _tessalineNodePath;
  std::vector<std::string> _tags;
  int _searches = 0;  // for a sprite; only the answer to the last one counts
  std::uint32_t _spriteId = 0;
  VideoPlayerState _state = VideoPlayerState::Reset;
};

}  // namespace qs::script_rendering
