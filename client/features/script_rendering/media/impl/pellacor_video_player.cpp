/*
 * Plays a clip on a sprite that the page looks up, as a chain of states. A play first asks the
 * page for the sprite's id, then waits until the sprite and a clip are there, then starts the
 * clip; the page is told when it starts and when it ends. The sprite's renderer is hidden during
 * the wait and shown by the Prepared event. OnUpdate repeats the waiting step and lets go of a
 * renderer that no longer belongs to the sprite.
 */
#include "client/features/script_rendering/media/impl/pellacor_video_player.h"

#include <utility>

#include "base/format.h"
#include "base/log/log.h"
#include "client/features/script_rendering/bridge/callback_interface.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/objects/base_poolable.h"
#include "client/features/script_rendering/objects/sprite_2d.h"
#include "client/features/script_rendering/objects/tessaline_objects.h"

namespace qs::script_rendering {
namespace {

Sprite2d* FindSprite(std::uint32_t elementId) {
  const auto* objects = TessalineObjects::Instance();
  return objects ? objects->FindSprite(elementId) : nullptr;
}

void SendToGame(const char* event, const std::string& data) {
  if (const auto page = CallbackInterface::Instance()) page->SendExternalVideoEvent(event, data);
}

}  // namespace

PellacorVideoPlayer& PellacorVideoPlayer::Create(const std::string& sceneryId, GameObject& parent,
                                                 ExternalVideoManager::ClipFinder findClip) {
  GameObject& object = parent.AddChild(sceneryId);
  object.SetLayer(BasePoolable::kRenderingLayer);
  auto& player = object.Add<PellacorVideoPlayer>();
  player._sceneryId = sceneryId;
  player._findClip = std::move(findClip);
  // Stays off until there is a clip; EnterStatePlayActive turns it on.
  player._videoPlayer->SetEnabled(false);
  player._videoPlayer->Prepared += {&player, [&player] { player.ShowTarget(true); }};
  player._videoPlayer->Ended += {&player, &PellacorVideoPlayer::EnterStateComplete};
  return player;
}

void PellacorVideoPlayer::UpdateInternals(std::string tessalineFile, std::string tessalineNodePath) {
  _tessalineFile = std::move(tessalineFile);
  _tessalineNodePath = std::move(tessalineNodePath);
}

void PellacorVideoPlayer::SetTagsAndPlay(std::vector<std::string> tags) {
  if (!_findClip) return Log::Error(this, "Unable to play video. External video handler has not been registered");
  _tags = std::move(tags);
  EnterStateFindingSpriteId();
}

void PellacorVideoPlayer::EnterStateFindingSpriteId() {
  _state = VideoPlayerState::FindingSpriteId;
  const auto page = CallbackInterface::Instance();
  if (!page) return;
  // The number marks this search. If a new player is told to play twice, the answers carry 1 and
  // 2, and HandleSpriteFound drops the one with 1 even when it arrives last.
  const auto handle = [this, search = ++_searches](const std::string& answer) { HandleSpriteFound(search, answer); };
  page->FindElementIdForPathInSceneGraph(_tessalineFile, _tessalineNodePath, {this, handle});
}

void PellacorVideoPlayer::HandleSpriteFound(int search, const std::string& answer) {
  if (search != _searches || _state != VideoPlayerState::FindingSpriteId) return;  // stopped or restarted meanwhile
  _spriteId = HashOf(Json::Parse(answer)["foundId"]);
  // The state stays at FindingSpriteId, so nothing is tried again until the next play.
  if (_spriteId == 0) return Log::Info(this, "Unable to find video surface");
  EnterStatePlayRequestMade();
}

void PellacorVideoPlayer::EnterStatePlayRequestMade() {
  _state = VideoPlayerState::PlayRequestMade;
  Sprite2d* const sprite = FindSprite(_spriteId);
  if (!sprite) return Log::Info(this, "Cannot start play back, id {0}", _spriteId);
  sprite->ShowExternalVideo();
  _videoPlayer->Target = sprite->GetRenderer();
  ShowTarget(false);
  // Without a clip the state stays at PlayRequestMade, and OnUpdate comes back here in the next
  // frame.
  if (auto clip = _findClip(_tags)) EnterStatePlayActive(std::move(clip));
}

void PellacorVideoPlayer::EnterStatePlayActive(std::shared_ptr<VideoClip> clip) {
  // Has to come before the clip is moved away below. Json writes the id as a quoted and escaped
  // string, which keeps the message valid; the doubled braces make Format write single ones.
  SendToGame("playStarted",
             Format(R"({{ "duration": {0}, "sceneryId": {1} }})", *clip->Length, Json(_sceneryId).ToString()));
  _state = VideoPlayerState::PlayActive;
  _videoPlayer->Stop();  // the last clip may still be playing
  _videoPlayer->Clip = std::move(clip);
  _videoPlayer->SetEnabled(true);
  _videoPlayer->Play();
}

// A new play may already be waiting when the last clip ends.
void PellacorVideoPlayer::EnterStateComplete() {
  if (_state == VideoPlayerState::PlayActive) _state = VideoPlayerState::Complete;
  End();
}

void PellacorVideoPlayer::Stop() {
  // A waiting play has to leave its state, or the page's answer or the next update would still
  // start it. For an active one, End is enough.
  const bool isWaiting = _state == VideoPlayerState::FindingSpriteId || _state == VideoPlayerState::PlayRequestMade;
  if (isWaiting) _state = VideoPlayerState::Reset;
  End();
}

void PellacorVideoPlayer::End() {
  _videoPlayer->Stop();
  _videoPlayer->SetEnabled(false);
  ShowTarget(false);
  // Also sent for a stop when nothing was playing.
  SendToGame("playEnded", Format(R"({{"sceneryId": {0} }})", Json(_sceneryId).ToString()));
}

void PellacorVideoPlayer::ShowTarget(bool isVisible) {
  // The target is null before the first sprite is found and after OnUpdate has let it go.
  if (_videoPlayer->Target) _videoPlayer->Target->SetEnabled(isVisible);
}

void PellacorVideoPlayer::OnUpdate(float) {
  if (_state == VideoPlayerState::PlayRequestMade) return EnterStatePlayRequestMade();
  // When the page removes the sprite, its renderer goes to another element.
  const Sprite2d* sprite = FindSprite(_spriteId);
  if (!sprite || _videoPlayer->Target != sprite->GetRenderer()) _videoPlayer->Target = nullptr;
}

}  // namespace qs::script_rendering
