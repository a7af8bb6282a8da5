/*
 * Works out playback from the clock instead of asking the device: a source stores a start time, a
 * start position and a speed, and derives its position from them. Enabled sources are listed in
 * AudioSystem, which turns them into voices. Starting or seeking during playback takes a new voice
 * id. Reaching the end changes no state by itself, so IsPlaying also asks HasEnded.
 */
#include "engine/media/audio_source.h"

#include <algorithm>
#include <cmath>

#include "engine/engine.h"
#include "engine/media/audio_output.h"
#include "engine/media/audio_system.h"

namespace qs {

template class KnownComponent<AudioListener>;
template class KnownComponent<AudioSource>;

namespace {

AudioSystem& System() { return Engine::Current().Get<AudioSystem>(); }

}  // namespace

void AudioListener::OnEnabled() { ++System()._listeners; }
void AudioListener::OnDisabled() { --System()._listeners; }

void AudioSource::OnEnabled() {
  System()._sources.push_back(this);
  if (PlayOnAwake && Clip) Play();
}

void AudioSource::OnDisabled() {
  Stop();
  std::erase(System()._sources, this);
}

void AudioSource::Play() { PlayAt(System().Time()); }

void AudioSource::PlayAt(double time) {
  if (!IsLive() || !Clip || Clip->IsDestroyed()) return;
  const bool hasAnotherClip = _playing && _playing != Clip.Get();
  // A paused source keeps its position, while playing again or switching clips starts from 0.
  if (_state == State::Playing || hasAnotherClip) _startPosition = 0;
  _playing = Clip;
  _startTime = time;
  _id = ++System()._lastVoice;
  _state = State::Playing;
}

void AudioSource::Stop() {
  _state = State::Stopped;
  _startPosition = 0;
  _playing.reset();
}

void AudioSource::Pause() {
  if (IsPlaying()) Halt(State::Paused);
}

void AudioSource::Resume() {
  if (_state == State::Paused) Play();
}

void AudioSource::Halt(State state) {
  _startPosition = PositionAt(System().Time());
  _state = state;
}

bool AudioSource::IsPlaying() const { return _state == State::Playing && !HasEnded(System().Time()); }

float AudioSource::Position() const {
  if (_state != State::Playing) return static_cast<float>(_startPosition);
  return IsPlaying() ? static_cast<float>(PositionAt(System().Time())) : 0;
}

void AudioSource::SetPosition(float seconds) {
  const bool isPlaying = IsPlaying();
  // The sound has ended but the state still says Playing, so Stop clears it before the new
  // position is stored.
  if (!isPlaying && _state == State::Playing) Stop();
  _startPosition = std::clamp(seconds, 0.0f, Clip ? Clip->Length() : 0.0f);
  if (!isPlaying) return _playing.reset();
  // Keeps a start time that still lies ahead, as given to PlayAt.
  _startTime = std::max(_startTime, System().Time());
  _id = ++System()._lastVoice;
}

void AudioSource::SetPitch(float pitch) {
  pitch = std::max(pitch, 0.0f);
  const double played = System().Time() - _startTime;
  // Moves the start so that the position doesn't jump: after 2 seconds, going from speed 1 to 2
  // takes 2 off, and -2 + 2 * 2 is still 2.
  if (_state == State::Playing && played > 0) _startPosition += played * (*_pitch - pitch);
  _pitch = pitch;
}

bool AudioSource::HasEnded(double now) const {
  // An empty clip counts as ended, which also keeps fmod away from a length of 0.
  if (_playing != Clip.Get() || _playing->IsDestroyed() || _playing->Frames() == 0) return true;
  return !Loop && PositionAt(now) >= _playing->Length();
}

double AudioSource::PositionAt(double now) const {
  const double position = _startPosition + std::max(0.0, now - _startTime) * *_pitch;
  return Loop ? std::fmod(position, _playing->Length()) : position;
}

void AudioSource::TakeLapsOff(double now) {
  // With 2.25 seconds played of a looping 1-second clip, the start goes from 0 to -2, so the
  // position is 0.25 with or without Loop.
  if (Loop) _startPosition = PositionAt(now) - std::max(0.0, now - _startTime) * *_pitch;
}

Voice AudioSource::GetVoice() const {
  const float volume = Mute ? 0 : Volume * (Output ? Output->TotalVolume() : 1);
  return {_id, _playing, _startTime, _startPosition, *_pitch, volume, Loop};
}

}  // namespace qs
