/*
 * Holds the mute and the volume that playing clips bind to. The mute is a set of reason bits, of
 * which the permanent one is read from the preferences on construction and written back by
 * SetMute. The volume changes at once or through a Fade routine on the runner, and both ways go
 * through SetVolume.
 */
#include "client/core/audio/impl/audio_channel.h"

#include <algorithm>
#include <cmath>

#include "engine/device/preferences.h"
#include "engine/engine.h"
#include "engine/platform.h"

namespace qs::audio {
namespace {

constexpr float kVolumeTolerance = 0.01f;

}  // namespace

AudioChannel::AudioChannel(AudioChannelType type, utils::IRoutineRunner& runner)
    : _prefsKey(type == AudioChannelType::Music ? "audio_mute_Music" : "audio_mute_Sfx"), _runner(&runner) {
  // SetMute finds the stored value unchanged here, so construction does not trigger a Save.
  SetMute(Platform::Get<IPreferences>().GetInteger(_prefsKey) != 0, MuteReason::PermanentMute);
}

void AudioChannel::SetMute(bool muted, MuteReason reason) {
  if (reason == MuteReason::PermanentMute) {
    auto& preferences = Platform::Get<IPreferences>();
    const bool wasMuted = preferences.GetInteger(_prefsKey) != 0;
    preferences.SetInteger(_prefsKey, muted ? 1 : 0);
    if (muted != wasMuted) preferences.Save();  // so that the player's choice also survives a crash
  }
  const int flag = static_cast<int>(reason);
  // With PermanentMute (2) and ApplicationPaused (4) the bits are 6; resuming clears 4 and leaves
  // 2, so the channel stays muted.
  _muteReasons = muted ? _muteReasons | flag : _muteReasons & ~flag;
  _mute.Set(_muteReasons != 0);
}

std::shared_ptr<IPromise<>> AudioChannel::SetVolumeTo(float volume, float fadeSeconds) {
  const auto done = Make<Promise<>>();
  if (fadeSeconds > 0) {
    _runner->StartRoutine(Fade(volume, fadeSeconds, done));
  } else {
    SetVolume(volume);
    done->Dispatch();
  }
  return done;
}

Routine AudioChannel::Fade(float target, float seconds, std::shared_ptr<Promise<>> done) {
  const float start = _volume.Value();
  // The time limit ends a fade that an opposing one keeps away from its target.
  for (float elapsed = 0; elapsed < seconds && std::abs(_volume.Value() - target) > kVolumeTolerance;) {
    elapsed += Engine::Current().Time().UnscaledDelta;
    // From 1 to 0 in 2 s with frames of 0.5 s, this gives 0.75, 0.5, 0.25 and 0. The min keeps a
    // long last frame from overshooting.
    SetVolume(std::lerp(start, target, std::min(elapsed / seconds, 1.0f)));
    co_yield Wait::NextFrame();
  }
  done->Dispatch();
}

}  // namespace qs::audio
