#include "engine/motion/clip_player.h"

#include "engine/engine.h"

namespace qs {

const AnimationClip* ClipPlayer::Find(std::string_view name) const {
  if (*Clip && (*Clip)->Name == name) return &*Clip;
  for (const AnimationClip& each : *Clips) {
    if (each->Name == name) return &each;
  }
  return nullptr;
}

bool ClipPlayer::Play(std::string_view name) {
  const AnimationClip* clip = Find(name);
  if (clip) Play(*clip);
  return clip != nullptr;
}

void ClipPlayer::Play(const AnimationClip& clip) {
  Bind(clip);
  _time = -1;
  _startedIn = Engine::Current().Time().Frame;
  _isPlaying = true;
}

void ClipPlayer::Sample(const AnimationClip& clip, float progress) {
  _isPlaying = false;
  Bind(clip);
  const auto bound = _bound;
  bound->Sample(Clamp01(progress) * clip->Length);
}

void ClipPlayer::Stop() { _isPlaying = false; }

void ClipPlayer::Rewind() {
  const auto bound = _bound;
  if (!bound) return;
  _time = 0;
  bound->Sample(0);
}

void ClipPlayer::Bind(const AnimationClip& clip) {
  if (!_bound || _bound->Clip() != clip) _bound = std::make_shared<BoundClip>(clip, Owner());
}

void ClipPlayer::Animate(const FrameTime& time) {
  if (!_isPlaying) return;
  const auto bound = _bound;  // what the clip changes may start another one
  const AnimationClip& clip = bound->Clip();
  const double before = _time;
  _time = std::max(before, 0.0) + (_startedIn == time.Frame ? 0 : time.Delta);
  const double now = _time;
  if (!clip->Loops && now >= clip->Length) _isPlaying = false;
  bound->Sample(now);
  for (const AnimationClip::Event* each : bound->EventsBetween(before, now)) {
    CallOperation(Owner(), each->Operation, each->With);
  }
}

}  // namespace qs
