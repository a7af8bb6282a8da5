#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "base/callback.h"
#include "engine/motion/curve.h"
#include "engine/motion/easing.h"

namespace qs {

// How a tween continues after a pass: from its start again, backwards, or onwards from its end by the same distance.
enum class LoopType { Restart, Yoyo, Incremental };
void ReadSetting(const Json& json, LoopType& value);

namespace detail {

// Whether callbacks are called while the tween's time is moved.
enum class Calls { Raised, Muted };

// The state of a running tween: a delay, then one or more passes of the same length. Subclasses apply the values. Its
// callbacks may do anything with it, even kill it.
class TweenCore : public std::enable_shared_from_this<TweenCore> {
 public:
  static constexpr int kEndless = -1;

  explicit TweenCore(double seconds) : Duration(seconds > 0 ? seconds : 0) {}
  virtual ~TweenCore() = default;

  double Duration;  // of one pass
  double Delay = 0;
  int Loops = 1;
  LoopType Looping = LoopType::Restart;
  Easing Shape = Easing::Unset;
  std::optional<Curve> CustomShape;
  bool IsRelative = false;
  bool IsSpeedBased = false;  // until it starts, Duration is a speed
  bool IgnoresTimeScale = false;
  bool IsPaused = false;
  bool IsPart = false;  // driven by a sequence
  std::int64_t FirstFrame = 0;
  std::shared_ptr<Anchor> Target;
  std::string Id;
  Action Started, Updated, StepCompleted, Completed;

  bool IsEnded() const { return _isEnded; }
  virtual bool IsEndless() const { return Loops == kEndless && Duration > 0; }
  virtual bool WorksOn(const std::shared_ptr<Anchor>& target) const { return Target == target; }
  virtual bool IsDead() const { return Target && !Target->Target; }
  virtual bool MovesAnything() const { return true; }  // a delayed call doesn't
  virtual bool HasId(std::string_view id) const { return Id == id; }

  double Elapsed() const { return _loop * Duration + _position; }  // without the delay
  double TotalSeconds() const;                                     // with it

  void Advance(double seconds, Calls calls = Calls::Raised);
  // `time` includes the delay.
  void MoveTo(double time, Calls calls);
  void Seek(double time, Calls calls);
  void Complete();
  virtual void End();

  // Fixes the duration of a tween that was given a speed.
  virtual void Measure() {}
  // Restarts from the current value, to cover the same distance again.
  virtual void Continue();

 protected:
  virtual void Begin() {}
  virtual void Show(Calls calls) = 0;
  virtual void BeginPass() {}

  int Loop() const { return _loop; }
  bool IsBackward() const { return Looping == LoopType::Yoyo && _loop % 2 != 0; }
  double Position() const { return _position; }  // in the running pass
  double ShapedShare() const;                    // the eased progress

 private:
  bool IsLastPass() const { return Duration <= 0 || (Loops != kEndless && _loop >= Loops - 1); }
  bool Wait(double& seconds);
  bool Start(Calls calls);
  bool Update(Calls calls);
  void Finish(Calls calls);
  bool EndIfDead();
  static void Raise(Action call, Calls calls);

  double _waited = 0;
  double _position = 0;
  int _loop = 0;
  bool _hasStarted = false;
  bool _isPassDone = false;
  bool _isEnded = false;
};

}  // namespace detail
}  // namespace qs
