/*
 * Runs the sounds of a game on a pool of voices. Init has to come first, since it sets the root
 * under which the voices are made; without a root, plays are ignored. Process hands a play to a
 * free voice and finds the voice for another command by the playback's id. OnUpdate lets the
 * voices notice their end, which is then sent to the page.
 */
#include "client/features/script_rendering/media/tessaline_sound_manager.h"

#include <algorithm>

#include "base/json.h"
#include "client/features/script_rendering/bridge/callback_interface.h"
#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/media/impl/sound.h"
#include "engine/scene/game_object.h"

namespace qs::script_rendering {
namespace {

constexpr int kNumSounds = 16;  // more are added when all are busy

}  // namespace

void TessalineSoundManager::OnCreated() { Register(); }

void TessalineSoundManager::Init(GameObject& soundRoot) {
  _soundRoot = &soundRoot;
  for (int i = 0; i < kNumSounds; ++i) CreateSoundNode();
}

Sound& TessalineSoundManager::CreateSoundNode() {
  _soundNodes.push_back(
      Make<Sound>(*_soundRoot, Callback<std::uint32_t>{this, &TessalineSoundManager::CompletionCallback}));
  return *_soundNodes.back();
}

void TessalineSoundManager::Process(const SoundCommand& command) {
  const auto operation = static_cast<SoundOp>(command.Operation);
  if (operation == SoundOp::Play) {
    if (_soundRoot) FindSoundFor(command.AudioClipHash).Play(command, EffectiveMute());
    return;
  }
  // Voices that have ended or been stopped keep their old id, hence the check for Active. A
  // command for such a playback is dropped.
  const auto found = std::ranges::find_if(
      _soundNodes, [&](const auto& each) { return each->Active() && each->Id() == command.InstanceId; });
  if (found == _soundNodes.end()) return;
  Sound& sound = **found;
  if (operation == SoundOp::Stop) sound.Stop();
  if (operation == SoundOp::Volume) sound.SetVolume(command, EffectiveMute());
  if (operation == SoundOp::Pause) sound.Pause();
  if (operation == SoundOp::Resume) sound.Resume();
}

// Prefers a free voice that last played this clip, then one that has played nothing, then the
// first free one. With free voices that hold clips 5, 0 and 7, clip 7 gets the third and clip 9
// the second, so that 5 and 7 stay ready for a replay.
Sound& TessalineSoundManager::FindSoundFor(std::uint32_t audioClipHash) {
  Sound* best = nullptr;
  for (const auto& each : _soundNodes) {
    if (each->Active()) continue;
    if (each->MaterialId() == audioClipHash) return *each;
    if (!best || (each->PreviouslyUnassigned() && !best->PreviouslyUnassigned())) best = each.get();
  }
  return best ? *best : CreateSoundNode();
}

void TessalineSoundManager::OnUpdate(float) {
  for (const auto& each : _soundNodes) each->Update();
}

void TessalineSoundManager::CompletionCallback(std::uint32_t playbackId) {
  if (const auto page = CallbackInterface::Instance()) {
    page->SendCommandToTessaline("audio", Json(JsonObject{{"op", 0}, {"playbackId", playbackId}}).ToString());
  }
}

void TessalineSoundManager::SetMasterMute(bool mute) {
  _masterMute = mute;
  ApplyMute();
}

void TessalineSoundManager::SetRecoveryMute(bool mute) {
  _recoveryMute = mute;
  ApplyMute();
}

void TessalineSoundManager::ApplyMute() {
  for (const auto& each : _soundNodes) {
    // A free voice gets the current mute with its next play.
    if (each->Active()) each->SetMute(EffectiveMute());
  }
}

void TessalineSoundManager::HandleAudioClipUnload(std::uint32_t materialId) {
  for (const auto& each : _soundNodes) {
    if (each->MaterialId() == materialId) each->UnregisterAudioClip();
  }
}

void TessalineSoundManager::PrepareDispose() {
  for (const auto& each : _soundNodes) each->Stop();
}

void TessalineSoundManager::Dispose() {
  for (const auto& each : _soundNodes) each->Dispose();
  _soundNodes.clear();
  // The voices are disposed of first, since their objects are children of this root.
  if (_soundRoot) Destroy(*_soundRoot);
  _soundRoot = nullptr;
}

}  // namespace qs::script_rendering
