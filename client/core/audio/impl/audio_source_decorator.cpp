/*
 * Passes calls on to one engine source through a handle that is tested each time, so that a
 * position reads as 0 and the other calls leave the engine alone once the source is gone.
 */
#include "client/core/audio/impl/audio_source_decorator.h"

#include <algorithm>

#include "client/core/audio/audio_config.h"
#include "engine/engine.h"
#include "engine/media/audio_source.h"
#include "engine/media/audio_system.h"

namespace qs::audio {

AudioSourceDecorator::AudioSourceDecorator(AudioSource& source) : _source(&source) {}

void AudioSourceDecorator::Load(const WritableAudioConfig& config) {
  if (!_source) return;
  _source->Loop = config.Loop;
  _source->Clip = config.AudioClip;
  _source->Output = config.AudioMixerGroup;
}

bool AudioSourceDecorator::HasClip() const { return _source && _source->Clip && !_source->Clip->IsDestroyed(); }

void AudioSourceDecorator::SetMute(bool muted) {
  if (_source) _source->Mute = muted;
}

void AudioSourceDecorator::SetVolume(float volume) {
  if (_source) _source->Volume = volume;
}

void AudioSourceDecorator::SetPitch(float pitch) {
  if (_source) _source->SetPitch(pitch);
}

float AudioSourceDecorator::SecPosition() const { return _source ? _source->Position() : 0; }

void AudioSourceDecorator::SetSecPosition(float seconds) {
  if (_source) _source->SetPosition(seconds);
}

void AudioSourceDecorator::Play(float delaySeconds) {
  // The start is a point on the audio system's clock: at time 10 a delay of 0.5 gives 10.5, and a
  // negative delay gives 10.
  if (_source) _source->PlayAt(Engine::Current().Get<AudioSystem>().Time() + std::max(delaySeconds, 0.0f));
}

void AudioSourceDecorator::Stop() {
  // Without this, a source stopped while paused would still count as paused in its next playback.
  _isPaused = false;
  if (_source) _source->Stop();
}

void AudioSourceDecorator::SetPaused(bool paused) {
  _isPaused = paused;
  if (_source) paused ? _source->Pause() : _source->Resume();
}

void AudioSourceDecorator::ResetState() {
  if (!_source) return;
  _source->Clip = nullptr;
  _source->Output = nullptr;
  // Load does not set the pitch, so a pitch of 2 would otherwise pass to the next playback.
  _source->SetPitch(1);
}

}  // namespace qs::audio
