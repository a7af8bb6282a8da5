/*
 * Counts the time of a clip in frame updates: a player goes from idle through preparing to ready,
 * and only then does its position move.
 */
#include "engine/media/video_player.h"

#include <cmath>

#include "engine/engine.h"

namespace qs {

template class KnownComponent<VideoPlayer>;

void VideoPlayer::OnEnabled() {
  if (PlayOnAwake && Clip) Play();
}

void VideoPlayer::Prepare() {
  if (!IsLive() || !Clip || _state != State::Idle) return;
  _state = State::Preparing;
  _askedInFrame = Engine::Current().Time().Frame;
}

void VideoPlayer::Play() {
  Prepare();
  // An idle player without a clip, or one that is not live, stays idle and does not play.
  _plays = _state != State::Idle;
  if (_plays && _position >= Clip->Length) _position = 0;
}

void VideoPlayer::Pause() { _plays = false; }

void VideoPlayer::Stop() {
  _state = State::Idle;
  _plays = false;
  _position = 0;
}

void VideoPlayer::OnUpdate(float seconds) {
  if (_state == State::Preparing) {
    if (Engine::Current().Time().Frame == _askedInFrame) return;
    _state = State::Ready;
    return Prepared();
  }
  if (!_plays || !Clip) return;
  _position += seconds;
  if (_position < Clip->Length) return;
  if (Loop) {
    // The overshoot is kept: 0.3 in a clip of 0.25 goes on at 0.05. A zero length would make fmod
    // return NaN.
    _position = Clip->Length > 0 ? std::fmod(_position, *Clip->Length) : 0;
  } else {
    _plays = false;
    _position = Clip->Length;
  }
  Ended();
}

}  // namespace qs
