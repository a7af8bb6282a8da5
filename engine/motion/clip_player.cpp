/*
 * Plays one clip at a time on its owner. Play binds the clip and resets the clock, then Animate
 * advances it, applies the values and calls the operations of the events passed. Sample shows a
 * fixed point of a clip and ends playback.
 */
#include "engine/motion/clip_player.h"

#include "engine/engine.h"

namespace qs {

std::shared_ptr<const AnimationClip> ClipPlayer::Find(std::string_view name) const {
  if (Clip && Clip->Name == name) return Clip.Get();
  for (const auto& each : Clips) {
    if (each && each->Name == name) return each.Get();
  }
  return nullptr;
}

bool ClipPlayer::Play(std::string_view name) {
  auto clip = Find(name);
  if (!clip) return false;
  Play(std::move(clip));
  return true;
}

void ClipPlayer::Play(std::shared_ptr<const AnimationClip> clip) {
  if (!clip) return;
  Bind(std::move(clip));
  // Lies before 0 so that events at time 0 fall into the first span, (-1, now].
  _time = -1;
  _startedIn = Engine::Current().Time().Frame;
  _isPlaying = true;
}

void ClipPlayer::Sample(std::shared_ptr<const AnimationClip> clip, float progress) {
  if (!clip) return;
  _isPlaying = false;
  Bind(std::move(clip));
  const auto bound = _bound;
  bound->Sample(Clamp01(progress) * bound->Clip().Length);
}

void ClipPlayer::Stop() { _isPlaying = false; }

void ClipPlayer::Rewind() {
  const auto bound = _bound;
  if (!bound) return;
  _time = 0;
  bound->Sample(0);
}

void ClipPlayer::Bind(std::shared_ptr<const AnimationClip> clip) {
  // Replaying the bound clip keeps its binding, so objects are not looked up again.
  if (!_bound || &_bound->Clip() != clip.get()) _bound = std::make_shared<BoundClip>(std::move(clip), Owner());
}

void ClipPlayer::Animate(const FrameTime& time) {
  if (!_isPlaying) return;
  const auto bound = _bound;  // a copy: applying the clip may start another one
  const AnimationClip& clip = bound->Clip();
  const double before = _time;
  _time = std::max(before, 0.0) + (_startedIn == time.Frame ? 0 : time.Delta);
  const double now = _time;
  // Cleared before values and events are applied, so that a Play called from them stays in effect.
  if (!clip.Loops && now >= clip.Length) _isPlaying = false;
  bound->Sample(now);
  for (const AnimationClip::Event* each : bound->EventsBetween(before, now)) {
    CallOperation(Owner(), each->Operation, each->With);
  }
}

}  // namespace qs
