#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "client/features/script_rendering/layer_part.h"

namespace qs {
class Json;
class VideoClip;
}  // namespace qs

namespace qs::script_rendering {

class PellacorVideoPlayer;

// Plays videos of the client on sprites of the game, when the page asks for one by its tags.
class ExternalVideoManager final : public LayerPart<ExternalVideoManager> {
 public:
  // Returns null if there is no clip with the tags.
  using ClipFinder = std::function<std::shared_ptr<VideoClip>(const std::vector<std::string>& tags)>;

  // Applies to the players that are made afterwards.
  static void SetExternalHandler(ClipFinder findClip);

  // Prepares a player for a sprite, plays a video on it, or stops it.
  void HandleVideoRequest(const Json& request);

 private:
  void PreparePlayer(const std::string& sceneryId, std::string tessalineFile, std::string tessalinePath);

  std::unordered_map<std::string, Handle<PellacorVideoPlayer>> _videoPlayers;
};

}  // namespace qs::script_rendering
