/*
 * Moves a tween through its delay, its start, its passes and its end. Advance plays time forward
 * and raises the events on the way, Seek jumps to a time, and Complete goes straight to the end.
 * All three pass through Start, which calls Begin once, and then Update, which has the subclass
 * show the value. Callbacks may kill or move the tween at each of these points, so the state is
 * checked again after them and a local shared pointer keeps the object alive.
 */
#include "engine/motion/tween_core.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "engine/engine.h"
#include "engine/motion/named_member.h"

namespace qs {

void ReadSetting(const Json& json, LoopType& value) { value = ReadMember(json, LoopType::Incremental); }

namespace detail {

double TweenCore::TotalSeconds() const {
  return IsEndless() ? std::numeric_limits<double>::infinity() : Delay + Loops * Duration;
}

double TweenCore::ShapedShare() const {
  // A zero-length pass can't be divided, so its share is 1 once the pass is done and 0 before.
  double share = Duration > 0 ? _position / Duration : _isPassDone ? 1 : 0;
  // Mirrored before easing, so a backward pass retraces the same curve.
  if (IsBackward()) share = 1 - share;
  return CustomShape ? CustomShape->Evaluate(static_cast<float>(share)) : Ease(Shape, share);
}

// Time left over from one pass flows into the next. With three passes of 1 second, advancing a
// fresh tween without delay by 2.5 updates three times, completes two steps and stops at 0.5 in
// the third pass.
void TweenCore::Advance(double seconds, Calls calls) {
  const auto alive = shared_from_this();
  if (EndIfDead() || !Wait(seconds) || !Start(calls)) return;
  while (!_isPassDone || !IsLastPass()) {
    // The next pass begins only when more time arrives, so a tween that lands exactly on a pass's
    // end keeps showing the end value.
    if (_isPassDone) {
      ++_loop;
      _position = 0;
      BeginPass();
    }
    const double left = Duration - _position;
    _isPassDone = seconds >= left;
    _position = _isPassDone ? Duration : _position + seconds;
    seconds -= left;
    if (!Update(calls) || !_isPassDone) return;
    Raise(StepCompleted, calls);
    // The callback may have sought elsewhere, which clears _isPassDone; the remaining time is then
    // dropped.
    if (_isEnded || !_isPassDone) return;
    if (IsLastPass()) return Finish(calls);
    if (seconds <= 0) return;
  }
}

void TweenCore::MoveTo(double time, Calls calls) {
  const double ahead = time - _waited - Elapsed();
  if (ahead >= 0) {
    Advance(ahead, calls);
  } else {
    Seek(time, calls);
  }
}

void TweenCore::Seek(double time, Calls calls) {
  const auto alive = shared_from_this();
  time = std::max(time, 0.0);
  _waited = std::min(time, Delay);
  // Before the start, a time within the delay shows nothing. A started tween goes back to the
  // beginning of its first pass instead.
  if (!_hasStarted && time < Delay) return;
  if (EndIfDead() || !Start(calls)) return;
  time -= _waited;
  const double lastLoop = Loops == kEndless ? std::numeric_limits<int>::max() : Loops - 1;
  _loop = Duration > 0 ? static_cast<int>(std::min(std::floor(time / Duration), lastLoop)) : 0;
  // With three passes of 2 seconds, time 6 gives loop 2 and position 2, the end of the last pass
  // rather than a fourth.
  _position = std::min(time - _loop * Duration, Duration);
  // Seeking never finishes a pass, even at its end; the next Advance does that and raises the
  // events.
  _isPassDone = false;
  Update(calls);
}

void TweenCore::Complete() {
  const auto alive = shared_from_this();
  if (_isEnded) return;
  if (IsEndless()) return End();
  _waited = Delay;
  if (EndIfDead() || !Start(Calls::Raised)) return;
  // Finish the current pass first, so that every part of a sequence completes.
  const bool hasPassesLeft = !_isPassDone || !IsLastPass();
  if (!_isPassDone) {
    _position = Duration;
    _isPassDone = true;
    if (!Update(Calls::Raised)) return;
  }
  if (!IsLastPass()) {
    // Skips the passes between, so StepCompleted is raised once however many were left.
    _loop = Loops - 1;
    if (!Update(Calls::Raised)) return;
  }
  if (hasPassesLeft) Raise(StepCompleted, Calls::Raised);
  if (!_isEnded) Finish(Calls::Raised);
}

void TweenCore::End() {
  _isEnded = true;
  // Destroying a callback can run arbitrary destructors, so destroy them only after the state is updated.
  const Action dropped[] = {std::exchange(Started, nullptr), std::exchange(Updated, nullptr),
                            std::exchange(StepCompleted, nullptr), std::exchange(Completed, nullptr)};
}

// The delay is waited again and Begin runs again, but an ended tween stays ended.
void TweenCore::Continue() {
  _waited = _position = 0;
  _loop = 0;
  _hasStarted = _isPassDone = false;
}

// Takes the rest of the delay out of `seconds`: with 0.25 left, 0.5 becomes 0.25 for the first
// pass.
bool TweenCore::Wait(double& seconds) {
  const double left = Delay - _waited;
  if (seconds < left) {
    _waited += seconds;
    return false;
  }
  _waited = Delay;
  seconds -= left;
  return true;
}

bool TweenCore::Start(Calls calls) {
  if (_hasStarted) return true;
  try {
    Begin();
  } catch (...) {
    Engine::Current().Failed()(std::current_exception());
    End();
    return false;
  }
  // Set before Started is raised, so a callback that moves the tween can't begin it twice.
  _hasStarted = true;
  Raise(Started, calls);
  return !_isEnded;
}

bool TweenCore::Update(Calls calls) {
  if (EndIfDead()) return false;
  try {
    Show(calls);
  } catch (...) {
    Engine::Current().Failed()(std::current_exception());
    End();
  }
  if (_isEnded) return false;
  Raise(Updated, calls);
  return !_isEnded;
}

void TweenCore::Finish(Calls calls) {
  // End the tween before calling the callback, which may start a new tween in its place.
  const Action completed = Completed;
  // An ended core ignores Advance and Seek, so a part stays open for its sequence to move again.
  if (!IsPart) End();
  Raise(completed, calls);
}

bool TweenCore::EndIfDead() {
  if (!_isEnded && IsDead()) End();
  return _isEnded;
}

// Takes the callback by value, since it may be replaced while it runs.
void TweenCore::Raise(Action call, Calls calls) {
  if (calls == Calls::Muted) return;
  try {
    call();
  } catch (...) {
    Engine::Current().Failed()(std::current_exception());
  }
}

}  // namespace detail
}  // namespace qs
