#pragma once

#include <string>
#include <string_view>

#include "base/cancellation.h"
#include "base/task.h"
#include "engine/motion/tween_core.h"
#include "engine/scene/handle.h"

namespace qs {

// A handle to a running tween, sequence or delayed call. Copies refer to the same tween. Every call is safe on an empty
// handle or after the tween has ended.
//
//   _fade = TweenAlpha(*Panel, 1, FadeSeconds).SetEase(Easing::OutSine).OnComplete({this, &Popup::OnShown});
//   ...
//   _fade.Kill();
//
// A tween writes its first value in the frame that created it, or in the next if that frame's animation step is over.
// So a tween of zero length completes at once, but never inside the call that created it. When its target is destroyed,
// it ends without calling its callbacks.
class Tween {
 public:
  Tween() = default;
  explicit Tween(std::shared_ptr<detail::TweenCore> core) : _core(std::move(core)) {}

  // The default is OutQuad.
  Tween SetEase(Easing easing) const;
  Tween SetEase(Curve curve) const;
  Tween SetDelay(float seconds) const;
  Tween SetLoops(int passes, LoopType type = LoopType::Restart) const;  // below zero: endless
  Tween SetRelative() const;                                            // the end value is an offset from the start
  Tween SetSpeedBased() const;  // treats the duration as a speed, in units a second
  Tween IgnoreTimeScale() const;
  // A target or an id lets several tweens be killed at once.
  template <class T>
  Tween SetTarget(const T& target) const {
    return SetTargetAnchor(AnchorOf(&target));
  }
  Tween SetId(std::string id) const;

  // Each event has at most one callback; a new one replaces the old.
  Tween OnStart(Action call) const;         // after the delay
  Tween OnUpdate(Action call) const;        // after each new value
  Tween OnStepComplete(Action call) const;  // after each pass
  Tween OnComplete(Action call) const;

  // Stops the tween without calling callbacks, or completes it first if `complete`. An endless tween just stops.
  void Kill(bool complete = false) const;
  void Complete() const { Kill(true); }
  void Pause() const;
  void Play() const;
  // Jumps to a time, counted from the end of the delay across all passes. Calls no callbacks.
  void Seek(float seconds) const;

  bool IsActive() const { return _core && !_core->IsEnded(); }
  explicit operator bool() const { return IsActive(); }
  bool IsPlaying() const { return IsActive() && !_core->IsPaused; }
  float Elapsed() const;
  // The fraction played of all passes; for an endless tween, of the current pass.
  float ElapsedShare() const;

  // Returns a task that completes with the tween; it replaces the OnComplete callback. Cancelling the token kills the
  // tween. If other code kills the tween, the task never completes.
  Task<> ToTask(CancellationToken token = {}) const;

  // A sequence matches the targets of all its parts. Each function returns the number of tweens that matched.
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

// Calls back once after a delay in game time. It is an ordinary tween: it can be killed, can ignore the time scale, and
// is stopped by KillAll.
Tween DelayedCall(float seconds, Action call);

}  // namespace qs
