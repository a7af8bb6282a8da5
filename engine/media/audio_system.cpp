#include "engine/media/audio_system.h"

#include "engine/engine.h"
#include "engine/media/audio_output.h"
#include "engine/media/audio_source.h"
#include "engine/platform.h"

namespace qs {

AudioSystem::AudioSystem(Engine& engine) : _engine(engine) {
  engine.At(Moment::End) += {this, &AudioSystem::Update};
  engine.Paused += {this, &AudioSystem::OnPaused};
}

double AudioSystem::Time() const { return _engine.Time().RealSinceStart; }

void AudioSystem::Restart() {
  for (AudioSource* each : _sources) {
    if (each->IsPlaying()) each->Halt(AudioSource::State::Stopped);
  }
  Platform::Get<IAudioOutput>().Reset();
}

void AudioSystem::Update() {
  constexpr double kMostLag = 0.25;
  const double now = Time();
  std::vector<Voice> voices;
  for (AudioSource* each : _sources) {
    if (each->_state != AudioSource::State::Playing) continue;
    if (each->HasEnded(now - kMostLag)) {
      each->Stop();
      continue;
    }
    each->TakeLapsOff(now);
    voices.push_back(each->GetVoice());
    if (_listeners == 0) voices.back().Volume = 0;
  }
  Platform::Get<IAudioOutput>().Play(std::move(voices), now);
}

void AudioSystem::OnPaused(bool paused) {
  if (paused) Platform::Get<IAudioOutput>().Play({}, Time());
}

}  // namespace qs
