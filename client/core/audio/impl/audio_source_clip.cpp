/*
 * Runs one playback on a borrowed source. Play sets the position and starts the routines that fade
 * in, wait for the end of a sound that does not loop, and watch for a source that loses its clip.
 * Stop either ends the playback at once or starts a fade-out, and these paths meet in End, which
 * lets go of the source, stops the routines and raises PlayEnded. An empty _source therefore marks
 * an ended playback.
 */
#include "client/core/audio/impl/audio_source_clip.h"

#include <algorithm>
#include <utility>

#include "client/core/audio/audio_channel.h"
#include "client/core/audio/impl/audio_source_decorator.h"
#include "engine/device/random.h"
#include "engine/engine.h"
#include "engine/platform.h"

namespace qs::audio {
namespace {

const FrameTime& Now() { return Engine::Current().Time(); }

float RandomBetween(float from, float to) { return from == to ? to : Platform::Get<IRandom>().Real(from, to); }

}  // namespace

// The initial volume is drawn from _config, so the class must declare _config before _volume.
AudioSourceClip::AudioSourceClip(std::shared_ptr<AudioSourceDecorator> source, WritableAudioConfig config,
                                 std::shared_ptr<IAudioChannel> channel, utils::IRoutineRunner& runner)
    : _source(std::move(source)),
      _config(std::move(config)),
      _channel(std::move(channel)),
      _runner(&runner),
      _volume(RandomBetween(_config.MinVolume, _config.MaxVolume)) {
  _source->Load(_config);
  _channel->IsMuted().Bind(Action(this, &AudioSourceClip::ApplyMute));
  _channel->Volume().Bind(Action(this, &AudioSourceClip::ApplyVolume));
}

void AudioSourceClip::ApplyMute() { _source->SetMute(_channel->IsMuted().Value()); }
// A clip at 0.5 on a channel at 0.4 plays at 0.2.
void AudioSourceClip::ApplyVolume() { _source->SetVolume(_volume * _channel->Volume().Value()); }

float AudioSourceClip::SecPosition() const { return _source ? _source->SecPosition() : 0; }

bool AudioSourceClip::CanStartNewClip() const {
  return Now().RealSinceStart - _startPlayTime >= _config.MinSecondsDiff;
}

void AudioSourceClip::Play(float position) {
  if (!_source) return;
  _startPlayTime = Now().RealSinceStart;
  if (_config.FadeInSeconds > 0) _fadeIn = _runner->StartRoutine(FadeIn());
  // A random start overrules the synchronised position, which is also skipped if it lies beyond
  // this clip: 40 s does not fit a clip of 30 s.
  if (_config.RandomStartPosition) {
    _source->SetSecPosition(RandomBetween(0, ClipLength()));
  } else if (position < ClipLength()) {
    _source->SetSecPosition(position);
  }
  if (!_config.Loop) {
    // Needs the position set above: a 10 s clip that starts at 4 s after a delay of 1 s ends after
    // 7 s.
    _soundComplete = _runner->StartRoutine(EndAfter(ClipLength() - SecPosition() + _config.DelaySeconds));
  }
  _source->Play(_config.DelaySeconds);
  _validation = _runner->StartRoutine(EndWithoutClip());  // last, because its first step may end the clip
}

void AudioSourceClip::SetVolume(float volume) {
  if (!_source) {
    throw InvalidOperationException("[AudioSourceClip] Attempt to change volume for stopped audio clip: " +
                                    _config.Name);
  }
  _volume = volume;
  ApplyVolume();
}

void AudioSourceClip::SetPause(bool paused) {
  if (!_source) {
    throw InvalidOperationException("[AudioSourceClip] Attempt to pause stopped audio clip: " + _config.Name);
  }
  if (std::exchange(_isPaused, paused) != paused) _source->SetPaused(paused);
}

void AudioSourceClip::SetPitch(float pitch) {
  if (_source) _source->SetPitch(pitch);
}

void AudioSourceClip::Stop(std::optional<float> fadeSeconds) {
  const auto self = Self(this);  // the group releases the clip when it ends
  const float seconds = fadeSeconds.value_or(_config.FadeOutSeconds);
  // Comes before the _isStopping test, so Stop(0) also ends a clip that is in the middle of a
  // fade-out.
  if (seconds <= 0 || !_runner) return End();
  if (std::exchange(_isStopping, true)) return;
  // Left running, the fade-in would raise the volume again, and the end timer could cut the
  // fade-out short.
  StopRoutine(_fadeIn);
  StopRoutine(_soundComplete);
  _fadeOut = _runner->StartRoutine(FadeOut(seconds));
}

Routine AudioSourceClip::FadeIn() {
  SetVolume(0);  // before the delay, because the sound starts between two frames
  if (_config.DelaySeconds > 0) co_yield Wait::ForRealSeconds(_config.DelaySeconds);
  SetVolume(0);
  for (float elapsed = 0; _volume < _config.MaxVolume;) {
    elapsed += Now().UnscaledDelta;
    // With a MaxVolume of 0.8 and a fade of 2 s, the volume is 0.2 after 0.5 s and reaches 0.8
    // after 2 s.
    SetVolume(_config.MaxVolume * std::min(elapsed / _config.FadeInSeconds, 1.0f));
    co_yield Wait::NextFrame();
  }
  SetVolume(_config.MaxVolume);
}

Routine AudioSourceClip::FadeOut(float seconds) {
  // Fades from the current volume, so stopping in the middle of a fade-in makes no jump.
  const float start = _volume;
  for (float elapsed = 0; _source->HasClip() && _volume > 0;) {
    elapsed += Now().UnscaledDelta;
    SetVolume(start * (1 - std::min(elapsed / seconds, 1.0f)));
    co_yield Wait::NextFrame();
  }
  End();
}

Routine AudioSourceClip::EndAfter(float seconds) {
  co_yield Wait::ForRealSeconds(seconds);
  End();
}

Routine AudioSourceClip::EndWithoutClip() {
  while (_source->HasClip()) co_yield Wait::NextFrame();
  End();
}

void AudioSourceClip::StopRoutine(const RoutineHandle& routine) {
  if (_runner) _runner->StopRoutine(routine);
}

void AudioSourceClip::End() {
  // Released before the listeners run: they may stop this clip again, or play another sound on the same source.
  const auto source = std::exchange(_source, nullptr);
  if (!source) return;
  // Makes a later Stop with a fade return early instead of starting FadeOut without a source.
  _isStopping = true;
  // Stopped before PlayEnded is raised, because the group's listener then returns the source to
  // the pool.
  source->Stop();
  Retire();
  for (const RoutineHandle& each : {_fadeIn, _fadeOut, _validation, _soundComplete}) StopRoutine(each);
  PlayEnded(*this);
}

}  // namespace qs::audio
