/*
 * Plays a sound through the shared audio manager if both its asset and its clip are present.
 */
#include "client/features/golden_cases/ui/golden_cases_sound_manager.h"

#include "client/core/audio/audio_manager.h"

namespace qs::golden_cases {

void GoldenCasesSoundManager::PlaySound(const Sound& sound) {
  if (sound && sound->AudioClip) audio::SharedAudioManager().Play(sound);
}

}  // namespace qs::golden_cases
