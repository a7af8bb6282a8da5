/*
 * Turns the page's video requests into calls on one player per scenery id. A prepare request makes
 * the player, or points the one that is there at another place in the scene; play and stop then
 * find it by the same id. A play or stop without an earlier prepare finds no player and does
 * nothing.
 */
#include "client/features/script_rendering/media/external_video_manager.h"

#include <utility>

#include "base/log/log.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/media/impl/pellacor_video_player.h"
#include "client/features/script_rendering/objects/tessaline_objects.h"

namespace qs::script_rendering {
namespace {

ExternalVideoManager::ClipFinder requestPlaybackHandler;

}  // namespace

void ExternalVideoManager::SetExternalHandler(ClipFinder findClip) { requestPlaybackHandler = std::move(findClip); }

void ExternalVideoManager::HandleVideoRequest(const Json& request) {
  Log::Info(this, "payload: {0}", request.ToString());
  const std::string type = TextOf(request["requestType"]);
  const Json& data = request["data"];
  const std::string sceneryId = TextOf(data["sceneryId"]);
  if (type == "prepare") return PreparePlayer(sceneryId, TextOf(data["tessalineFile"]), TextOf(data["tessalinePath"]));

  const auto player = _videoPlayers.find(sceneryId);
  if (player == _videoPlayers.end() || !player->second) return;
  if (type == "play") player->second->SetTagsAndPlay(ToStringArray(data["tags"]));
  if (type == "stop") player->second->Stop();
}

void ExternalVideoManager::PreparePlayer(const std::string& sceneryId, std::string tessalineFile,
                                         std::string tessalinePath) {
  const auto* objects = TessalineObjects::Instance();
  GameObject* const root = objects ? objects->PellacorVideoRoot() : nullptr;
  if (!root) return;
  // The root is checked first, so a failed prepare leaves no empty entry here. Preparing an id
  // again keeps its player and clip finder and replaces just the file and path.
  auto& player = _videoPlayers[sceneryId];
  if (!player) player = &PellacorVideoPlayer::Create(sceneryId, *root, requestPlaybackHandler);
  player->UpdateInternals(std::move(tessalineFile), std::move(tessalinePath));
}

}  // namespace qs::script_rendering
