/*
 * Implements the handle through which callers set up and control a tween. Each setter changes the
 * shared core and returns another handle to it, so calls can be chained; on an empty handle
 * nothing is changed. New tweens are passed to the engine's Tweens, which also does the group
 * kills by testing each core with a predicate. The passing of time and the raising of events are
 * left to the core.
 */
#include "engine/motion/tween.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "base/completion_source.h"
#include "engine/engine.h"
#include "engine/motion/tweens.h"
#include "engine/motion/value_tween.h"

namespace qs {
namespace {

// Only lets time pass: the base class counts the duration and raises Completed, while Show has no
// value to write.
class Pause : public detail::TweenCore {
 public:
  using TweenCore::TweenCore;
  bool MovesAnything() const override { return false; }
  void Show(detail::Calls) override {}
};

Tweens& AllTweens() { return Engine::Current().Get<Tweens>(); }

// Shared state of one ToTask call. The completion callback owns it, while the token's callback
// holds it weakly, so the registration stored here doesn't keep its own owner alive.
struct Waiting {
  CompletionSource<> Source;
  CancellationRegistration Cancelled;
};

}  // namespace

Tween Tween::SetEase(Easing easing) const {
  if (_core) {
    _core->Shape = easing;
    // A custom curve takes precedence over Shape when the core eases, so a leftover one would hide
    // the new easing.
    _core->CustomShape.reset();
  }
  return *this;
}

Tween Tween::SetEase(Curve curve) const {
  if (_core) _core->CustomShape = std::move(curve);
  return *this;
}

Tween Tween::SetDelay(float seconds) const {
  if (_core) _core->Delay = std::max(seconds, 0.0f);
  return *this;
}

Tween Tween::SetLoops(int passes, LoopType type) const {
  if (!_core) return *this;
  // INT_MAX passes would never finish in practice, so they count as endless.
  const bool isEndless = passes < 0 || passes == std::numeric_limits<int>::max();
  // Zero passes become one, and -3 becomes kEndless.
  _core->Loops = isEndless ? detail::TweenCore::kEndless : std::max(passes, 1);
  _core->Looping = type;
  return *this;
}

Tween Tween::SetRelative() const {
  if (_core) _core->IsRelative = true;
  return *this;
}

Tween Tween::SetSpeedBased() const {
  if (_core) _core->IsSpeedBased = true;
  return *this;
}

Tween Tween::IgnoreTimeScale() const {
  if (_core) _core->IgnoresTimeScale = true;
  return *this;
}

Tween Tween::SetTargetAnchor(std::shared_ptr<Anchor> anchor) const {
  if (_core) _core->Target = std::move(anchor);
  return *this;
}

Tween Tween::SetId(std::string id) const {
  if (_core) _core->Id = std::move(id);
  return *this;
}

Tween Tween::OnStart(Action call) const {
  // Ending a core releases its callbacks. One stored afterwards would never be called, yet would
  // live as long as any handle, so the event setters ignore ended tweens.
  if (IsActive()) _core->Started = std::move(call);
  return *this;
}

Tween Tween::OnUpdate(Action call) const {
  if (IsActive()) _core->Updated = std::move(call);
  return *this;
}

Tween Tween::OnStepComplete(Action call) const {
  if (IsActive()) _core->StepCompleted = std::move(call);
  return *this;
}

Tween Tween::OnComplete(Action call) const {
  if (IsActive()) _core->Completed = std::move(call);
  return *this;
}

void Tween::Kill(bool complete) const {
  const auto core = _core;  // a copy: ending the tween may destroy this handle
  if (!core || core->IsEnded()) return;
  if (complete) core->Complete();
  // Still needed after Complete, which doesn't end a core that is part of a sequence. Ending twice
  // does no harm.
  core->End();
}

void Tween::Pause() const {
  if (_core) _core->IsPaused = true;
}

void Tween::Play() const {
  if (_core) _core->IsPaused = false;
}

void Tween::Seek(float seconds) const {
  // The core counts time from before the delay, so the delay is added here.
  if (const auto core = _core) core->Seek(core->Delay + std::max(seconds, 0.0f), detail::Calls::Muted);
}

float Tween::Elapsed() const { return _core ? static_cast<float>(_core->Elapsed()) : 0; }

float Tween::ElapsedShare() const {
  if (!_core || _core->Duration <= 0) return 0;
  const double passes = _core->Elapsed() / _core->Duration;
  // With a duration of 2 and 5 seconds elapsed, 2.5 passes are played: 0.625 of four passes, or
  // 0.5 of the current one if endless.
  return static_cast<float>(_core->IsEndless() ? passes - std::floor(passes) : passes / _core->Loops);
}

Task<> Tween::ToTask(CancellationToken token) const {
  const auto waiting = std::make_shared<Waiting>();
  auto task = waiting->Source.GetTask();
  const std::weak_ptr weak = waiting;
  waiting->Cancelled = token.Register([tween = *this, weak] {
    const auto waiting = weak.lock();
    if (!waiting) return;
    // Kill drops the completion callback and its reference to the state; the locked pointer keeps
    // the source alive for the next step.
    tween.Kill();
    waiting->Source.TrySetCancelled();
  });
  if (IsActive()) {
    OnComplete([waiting] {
      // Unregisters first, so that a later cancellation can't reach a finished wait.
      waiting->Cancelled.Dispose();
      waiting->Source.TrySetResult();
    });
  } else {
    waiting->Source.TrySetResult();  // unless it was cancelled
  }
  return task;
}

int Tween::KillAll() {
  return AllTweens().KillWhere([](const detail::TweenCore&) { return true; }, false);
}

int Tween::KillAllOfAnchor(const std::shared_ptr<Anchor>& anchor, bool complete) {
  return AllTweens().KillWhere([&](const detail::TweenCore& each) { return each.WorksOn(anchor); }, complete);
}

int Tween::KillAllWithId(std::string_view id, bool complete) {
  return AllTweens().KillWhere([&](const detail::TweenCore& each) { return each.HasId(id); }, complete);
}

Tween detail::BeginTween(std::shared_ptr<TweenCore> core) { return AllTweens().Begin(std::move(core)); }

Tween DelayedCall(float seconds, Action call) {
  return AllTweens().Begin(std::make_shared<Pause>(seconds)).OnComplete(std::move(call));
}

}  // namespace qs
