#include "engine/media/audio_system.h"

#include <algorithm>

#include "engine/engine.h"
#include "engine/media/audio_source.h"
#include "engine/platform.h"

namespace qs {
namespace {

constexpr double kMostLag = 0.25;  // of the device behind the engine, in seconds

}  // namespace

AudioSystem::AudioSystem(Engine& engine) : _engine(engine) {
  engine.At(Moment::End) += {this, &AudioSystem::Update};
  engine.Paused += {this, &AudioSystem::OnPaused};
}

// The device outlives the engine, but what a streamed clip reads from may not.
AudioSystem::~AudioSystem() {
  if (!_voices.empty()) Platform::Get<IAudioOutput>().Play({}, Time());
}

double AudioSystem::Time() const { return _engine.Time().RealSinceStart; }

void AudioSystem::Restart() {
  for (AudioSource* each : _sources) {
    if (each->IsPlaying()) each->Halt(AudioSource::State::Stopped);
  }
  Platform::Get<IAudioOutput>().Reset();
}

void AudioSystem::Update() {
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
  AddTails(voices, now);
  _voices = voices;
  Platform::Get<IAudioOutput>().Play(std::move(voices), now);
}

// Keeps the voices that have just played to their end, even if their source was stopped or reused. Otherwise a lagging
// device would lose the end of the sound, which is most of a short click.
void AudioSystem::AddTails(std::vector<Voice>& voices, double now) const {
  constexpr double kRounding = 0.001;
  for (const Voice& each : _voices) {
    const double end = each.Clip->Length();
    const bool hasJustEnded =
        !each.Loops && each.PositionAt(now) >= end - kRounding && each.PositionAt(now - kMostLag) < end;
    if (hasJustEnded && std::ranges::find(voices, each.Id, &Voice::Id) == voices.end()) voices.push_back(each);
  }
}

void AudioSystem::OnPaused(bool paused) {
  if (paused) Platform::Get<IAudioOutput>().Play({}, Time());
}

}  // namespace qs
