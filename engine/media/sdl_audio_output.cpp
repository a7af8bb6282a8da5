/*
 * Feeds mixed voices to SDL, whose audio thread calls Fill while the engine calls Play. The two
 * share the mixer and the time under one lock. Without an open device, voices go to the silent
 * output instead.
 */
#include "engine/media/sdl_audio_output.h"

#include <SDL.h>

#include <cmath>

namespace qs {

SdlAudioOutput::~SdlAudioOutput() { Close(); }

void SdlAudioOutput::Open() {
  _wasOpened = true;
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
  SDL_AudioSpec wanted{};
  wanted.freq = 44100;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = 1024;
  wanted.userdata = this;
  wanted.callback = [](void* self, Uint8* bytes, int size) {
    static_cast<SdlAudioOutput*>(self)->Fill(
        {reinterpret_cast<float*>(bytes), static_cast<std::size_t>(size) / sizeof(float)});
  };
  SDL_AudioSpec given;
  // SDL may choose another rate, which Fill then mixes at; sample format and channel count stay as
  // requested.
  _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, &given, SDL_AUDIO_ALLOW_FREQUENCY_CHANGE);
  if (_device == 0) {
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return;
  }
  _rate = given.freq;
  SDL_PauseAudioDevice(_device, 0);
}

void SdlAudioOutput::Close() {
  if (_device == 0) return;
  SDL_CloseAudioDevice(_device);
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
  _device = 0;
}

void SdlAudioOutput::Play(std::vector<Voice> voices, double now) {
  if (!_wasOpened && !voices.empty()) Open();
  if (_device == 0) return _silent.Play(std::move(voices), now);
  {
    const std::lock_guard lock(_lock);
    _mixer.SetVoices(std::move(voices));
    // The device keeps its own time, so that playback is smooth; only a large drift is corrected.
    constexpr double kMostLag = 0.1;
    if (std::abs(_time - now) > kMostLag) _time = now;
  }
  // Done outside the lock, because closing waits for a running Fill, which needs that lock.
  if (SDL_GetAudioDeviceStatus(_device) == SDL_AUDIO_STOPPED) {
    Close();
    ConfigurationChanged(true);
  }
}

void SdlAudioOutput::Reset() {
  Close();
  Open();
}

void SdlAudioOutput::Fill(std::span<float> pairs) {
  const std::lock_guard lock(_lock);
  _mixer.Mix(_time, _rate, pairs);
  // Two floats make a stereo frame, so 1024 frames at 44100 Hz advance the time by about 0.023
  // seconds.
  _time += static_cast<double>(pairs.size() / 2) / _rate;
}

}  // namespace qs
