#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/script_rendering/layer_part.h"

namespace qs::script_rendering {

class Sound;
struct SoundCommand;

// Plays the sounds of a script game, and tells its page when one has ended.
class TessalineSoundManager final : public LayerPart<TessalineSoundManager> {
 public:
  void Init(GameObject& soundRoot);
  void Process(const SoundCommand& command);

  // The client's own mute, and the one that lasts while the game loads.
  void SetMasterMute(bool mute);
  void SetRecoveryMute(bool mute);
  bool EffectiveMute() const { return _masterMute || _recoveryMute; }

  // The clip is unloaded, so no sound may keep it for its next play.
  void HandleAudioClipUnload(std::uint32_t materialId);

  // Stops all sounds.
  void PrepareDispose();
  // Also destroys the sound root. Init may follow.
  void Dispose();

 private:
  void OnCreated() override;
  void OnUpdate(float seconds) override;

  Sound& CreateSoundNode();
  // One that already has the clip, or was never used, or is free; otherwise a new one.
  Sound& FindSoundFor(std::uint32_t audioClipHash);
  void CompletionCallback(std::uint32_t playbackId);
  void ApplyMute();

  Handle<GameObject> _soundRoot;
  std::vector<std::shared_ptr<Sound>> _soundNodes;
  bool _masterMute = false;
  bool _recoveryMute = false;
};

}  // namespace qs::script_rendering
