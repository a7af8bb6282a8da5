#pragma once

#include <cstdint>
#include <mutex>

#include "engine/media/audio_output.h"
#include "engine/media/silent_audio_output.h"
#include "engine/media/voice_mixer.h"

namespace qs {

// Plays on the machine's default device, or silently if it has none. The device is opened at the first sound, so that
// it does not delay start-up.
class SdlAudioOutput final : public IAudioOutput {
 public:
  ~SdlAudioOutput() override;

  bool HasDevice() const { return _device != 0; }

  void Play(std::vector<Voice> voices, double now) override;
  void Reset() override;

 private:
  void Open();
  void Close();
  void Fill(std::span<float> pairs);

  bool _wasOpened = false;
  std::uint32_t _device = 0;
  int _rate = 0;
  SilentAudioOutput _silent;

  std::mutex _lock;
  VoiceMixer _mixer;
  double _time = 0;  // of the next sample that the device takes
};

}  // namespace qs
