#pragma once

#include <string>
#include <string_view>

#include "base/cancellation.h"
#include "base/task.h"
#include "engine/motion/tween_core.h"
#include "engine/scene/handle.h"

namespace qs {

// Names a running tween, a sequence of them or a delayed call. Copies name the same one; once it has ended, or where
// there was none, everything here is harmless.
//
//   _fade = TweenAlpha(*Panel, 1, FadeSeconds).SetEase(Easing::OutSine).OnComplete({this, &Popup::OnShown});
//   ...
//   _fade.Kill();
//
// It writes its first value in the frame that began it, or in the next one where that has animated already; so one
// without any length is over at once, but never inside the call that made it. When its target is destroyed, it ends
// silently.
class Tween {
 public:
  Tween() = default;
  explicit Tween(std::shared_ptr<detail::TweenCore> core) : _core(std::move(core)) {}

  // OutQuad unless something else is said.
  Tween SetEase(Easing easing) const;
  Tween SetEase(Curve curve) const;
  Tween SetDelay(float seconds) const;
  Tween SetLoops(int passes, LoopType type = LoopType::Restart) const;  // below zero: endless
  Tween SetRelative() const;                                            // the end counts from the start
  Tween SetSpeedBased() const;  // what was given as its seconds are units a second
  Tween IgnoreTimeScale() const;
  // By these, several can be killed at once.
  template <class T>
  Tween SetTarget(const T& target) const {
    return SetTargetAnchor(AnchorOf(&target));
  }
  Tween SetId(std::string id) const;

  // Each has one listener at most; a new one replaces it.
  Tween OnStart(Action call) const;         // after the delay
  Tween OnUpdate(Action call) const;        // after each new value
  Tween OnStepComplete(Action call) const;  // after each pass
  Tween OnComplete(Action call) const;

  // Leaves everything as it stands and calls nobody, or takes it to its end first. An endless one has no end to reach.
  void Kill(bool complete = false) const;
  void Complete() const { Kill(true); }
  void Pause() const;
  void Play() const;
  // To a time since its delay, all passes counted; nobody is called on the way.
  void Seek(float seconds) const;

  bool IsActive() const { return _core && !_core->IsEnded(); }
  explicit operator bool() const { return IsActive(); }
  bool IsPlaying() const { return IsActive() && !_core->IsPaused; }
  float Elapsed() const;
  // Of all passes; of the running one where there is no last.
  float ElapsedShare() const;

  // Done when the tween completes, in place of its OnComplete. Cancelling kills the tween where it stands. Who waits
  // for a tween that somebody else kills will never resume.
  Task<> ToTask(CancellationToken token = {}) const;

  // A sequence counts as working on whatever its parts work on. Each returns how many there were.
  static int KillAll();
  template <class T>
  static int KillAllOf(const T& target, bool complete = false) {
    return KillAllOfAnchor(AnchorOf(&target), complete);
  }
  static int KillAllWithId(std::string_view id, bool complete = false);

  friend bool operator==(const Tween&, const Tween&) = default;

 private:
  friend class Sequence;

  Tween SetTargetAnchor(std::shared_ptr<Anchor> anchor) const;
  static int KillAllOfAnchor(const std::shared_ptr<Anchor>& anchor, bool complete);

  std::shared_ptr<detail::TweenCore> _core;
};

// Calls back once after so many seconds of game time. It is a tween like any other: it can be killed, be told to ignore
// the time scale, and stops with all the others.
Tween DelayedCall(float seconds, Action call);

}  // namespace qs
