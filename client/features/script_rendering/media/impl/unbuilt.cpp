// Stand-ins for the managers of this folder: a game is silent and shows no videos. Delete what is built.

#include "base/json.h"
#include "client/features/script_rendering/media/external_video_manager.h"
#include "client/features/script_rendering/media/on_screen_debug.h"
#include "client/features/script_rendering/media/tessaline_sound_manager.h"
#include "client/features/script_rendering/media/video_manager.h"
#include "engine/scene/game_object.h"

namespace qs::script_rendering {

TessalineSoundManager::TessalineSoundManager() = default;
TessalineSoundManager::~TessalineSoundManager() = default;
// Kept so that Dispose can destroy it; no voices are made under it.
void TessalineSoundManager::Init(GameObject& soundRoot) { _soundRoot = &soundRoot; }
// Commands are dropped, so no playback starts and none is reported to the page as ended.
void TessalineSoundManager::Process(const SoundCommand&) {}
void TessalineSoundManager::SetMasterMute(bool mute) { _masterMute = mute; }
void TessalineSoundManager::SetRecoveryMute(bool mute) { _recoveryMute = mute; }
void TessalineSoundManager::HandleAudioClipUnload(std::uint32_t) {}
void TessalineSoundManager::PrepareDispose() {}
void TessalineSoundManager::Dispose() {
  if (_soundRoot) Destroy(*_soundRoot);
}
void TessalineSoundManager::OnCreated() { Register(); }
void TessalineSoundManager::OnUpdate(float) {}

// No player is made, so the page gets neither playStarted nor playEnded.
void ExternalVideoManager::HandleVideoRequest(const Json&) {}

void OnScreenDebug::ReportDebugValue(const std::string&, float, const DisplayParams&) {}
void OnScreenDebug::IncrementDebugValue(const std::string&, float) {}
// Gives 0 even after a report or an increment, as both are dropped.
float OnScreenDebug::GetDebugValue(const std::string&) const { return 0; }
void OnScreenDebug::Clear() {}
// An empty array, so that readers still get a list.
Json OnScreenDebug::OutputAsJson() const { return JsonArray(); }

// Empty, but it has to be a complete type before the destructor below, which destroys the
// manager's pointer to it.
struct VideoManager::State {};
VideoManager::VideoManager() = default;
VideoManager::~VideoManager() = default;
void VideoManager::UploadVideoTextureMaterial(const std::vector<std::uint8_t>&, std::uint32_t) {}
void VideoManager::UnloadVideoTextureMaterial(std::uint32_t) {}
// Callers have to cope with null: no textures or material are made for the sprite.
std::shared_ptr<MaterialAndTexturePack> VideoManager::CreateMaterialAndTexturePackForMaterialHash(std::uint32_t,
                                                                                                  std::uint32_t, int,
                                                                                                  int) {
  return nullptr;
}
// The request isn't stored, and the sprite isn't touched.
void VideoManager::SetFrame(std::uint32_t, int, std::uint32_t, const std::shared_ptr<Sprite2d>&, int) {}
void VideoManager::UnregisterVideoRecord(std::uint32_t) {}
std::shared_ptr<Material> VideoManager::MoveToStencil(std::uint32_t, int) { return nullptr; }
void VideoManager::PrepareFrameRender() {}
void VideoManager::NotifyEndFrame() {}
void VideoManager::CleanUp() {}
// From here to OnDestroyed, the manager neither registers nor listens to the cameras.
void VideoManager::OnCreated() {}
void VideoManager::OnEnabled() {}
void VideoManager::OnStart() {}
void VideoManager::OnDisabled() {}
void VideoManager::OnDestroyed() {}

}  // namespace qs::script_rendering
