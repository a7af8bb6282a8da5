#pragma once

#include "engine/media/audio_output.h"
#include "engine/media/voice_mixer.h"

namespace qs {

// Plays without a device. Streamed clips are still read, in step with the engine's time.
class SilentAudioOutput final : public IAudioOutput {
 public:
  void Play(std::vector<Voice> voices, double now) override;
  void Reset() override {}

 private:
  VoiceMixer _mixer;
  double _playedUntil = 0;
};

}  // namespace qs
