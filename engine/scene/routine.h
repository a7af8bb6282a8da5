#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

#include "base/object.h"

namespace qs {

class Routine;
class RunningRoutine;

// Identifies a started routine. Stopping a routine that has ended does nothing.
using RoutineHandle = std::shared_ptr<RunningRoutine>;

// What a routine waits for before its next step.
struct Wait {
  enum class Until { NextFrame, EndOfFrame, AfterLateUpdate, FixedStep, GameTime, RealTime, Condition, Routine };

  Until For = Until::NextFrame;
  float Seconds = 0;
  std::function<bool()> Condition;
  RoutineHandle Nested;

  static Wait NextFrame() { return {}; }
  static Wait EndOfFrame() { return {Until::EndOfFrame}; }            // after rendering, in the same frame
  static Wait AfterLateUpdate() { return {Until::AfterLateUpdate}; }  // once every late update has run
  static Wait FixedStep() { return {Until::FixedStep}; }
  static Wait ForSeconds(float seconds) { return {Until::GameTime, seconds}; }  // follows the time scale
  static Wait ForRealSeconds(float seconds) { return {Until::RealTime, seconds}; }
  static Wait While(std::function<bool()> condition) {
    return {Until::Condition, 0, [condition = std::move(condition)] { return !condition(); }};
  }
  static Wait UntilTrue(std::function<bool()> condition) { return {Until::Condition, 0, std::move(condition)}; }
  static Wait ForRoutine(RoutineHandle routine) { return {Until::Routine, 0, nullptr, std::move(routine)}; }
};

// A function that runs over several frames:
//
//   Routine FadeOut() {
//     while (Alpha() > 0) {
//       SetAlpha(Alpha() - 0.1f);
//       co_yield Wait::NextFrame();
//     }
//   }
//
// It does nothing until a component or a runner starts it. Stopping it only runs the destructors of its locals.
class Routine {
 public:
  struct promise_type {
    promise_type() = default;
    template <class First, class... Rest>
    explicit promise_type(First& first, Rest&...) {
      if constexpr (std::is_base_of_v<Object, std::remove_const_t<First>>) {
        Owner = first.Object::weak_from_this().lock();
      }
    }

    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    std::suspend_always yield_value(Wait wait) {
      Current = std::move(wait);
      return {};
    }
    void return_void() {}
    void unhandled_exception() { throw; }

    Wait Current;
    std::shared_ptr<const Object> Owner;
  };

  explicit Routine(std::coroutine_handle<promise_type> frame) : _frame(frame) {}
  Routine(Routine&& other) noexcept : _frame(std::exchange(other._frame, nullptr)) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(_frame, other._frame);
    return *this;
  }
  ~Routine() {
    if (_frame) _frame.destroy();
  }

  // Runs to the next wait. Returns false once the end is reached; an exception ends it too.
  bool Step() {
    if (!_frame || _frame.done()) return false;
    _frame.resume();
    return !_frame.done();
  }
  const Wait& Current() const { return _frame.promise().Current; }

 private:
  std::coroutine_handle<promise_type> _frame;
};

}  // namespace qs
