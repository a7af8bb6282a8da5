#pragma once

#include <coroutine>
#include <cstddef>
#include <exception>
#include <memory>
#include <mutex>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "base/event.h"
#include "base/exception.h"
#include "base/object.h"

namespace qs {

template <class T = void>
class Task;

// Raised for failures of tasks that nobody awaited, except cancellations. May be raised on any thread.
Event<std::exception_ptr>& UnobservedTaskFailures();

namespace detail {

// The state shared by a task, its waiters and the code that completes it.
//
// A coroutine's frame owns itself. When the task it awaits can no longer complete, the frame is "stranded" and
// destroyed, whoever still holds its own task. The frames that await that task go first; the last of them to drop it
// destroys the inner frame on the way.
class TaskCore {
 public:
  virtual ~TaskCore();

  bool IsDone() const;
  std::exception_ptr Failure() const;

  // Every Task object counts as a holder, including one inside a waiting frame.
  void AddHolder();
  void DropHolder();

  // Returns false when the task is done already, so that there is nothing to wait for.
  bool Wait(std::coroutine_handle<> frame, std::shared_ptr<TaskCore> waiter);

  // Called when the code that would complete the task is destroyed.
  void Abandon();

  bool TryFail(std::exception_ptr failure);

  bool HasOneHolder() const;

  // Keeps a failure from being reported as unobserved.
  void Ignore();

 protected:
  // Completes the task unless it is done; store() runs under the lock, the waiters resume after it.
  template <class Store>
  bool TryComplete(Store store) {
    std::vector<Waiter> waiters;
    {
      const std::lock_guard lock(_lock);
      if (_done) return false;
      store();
      _done = true;
      waiters.swap(_waiters);
    }
    for (Waiter& each : waiters) each.Frame.resume();
    return true;
  }

  // Rethrows the failure, if there is one; from then on it counts as observed.
  void Observe();

 private:
  struct Waiter {
    std::coroutine_handle<> Frame;
    std::shared_ptr<TaskCore> Core;
  };

  // Called when this task's coroutine can never resume.
  void Strand(std::coroutine_handle<> frame);
  static void StrandAll(std::vector<Waiter> waiters);

  mutable std::mutex _lock;
  std::vector<Waiter> _waiters;
  std::exception_ptr _failure;
  std::coroutine_handle<> _stranded;
  int _holders = 0;
  bool _done = false;
  bool _abandoned = false;
  bool _observed = false;
};

struct Nothing {};

template <class T>
class TaskState final : public TaskCore {
 public:
  using Value = std::conditional_t<std::is_void_v<T>, Nothing, T>;

  template <class... Args>
  bool TrySetResult(Args&&... args) {
    return TryComplete([&] { _value.emplace(std::forward<Args>(args)...); });
  }

  T Take(bool last) {
    Observe();
    if constexpr (!std::is_void_v<T>) {
      if constexpr (std::is_copy_constructible_v<T>) {
        if (!last) return *_value;
      }
      return std::move(*_value);
    }
  }

 private:
  std::optional<Value> _value;
};

// A lambda's captures are destroyed before its coroutine ends, so capturing lambdas must be rejected.
template <class F>
concept Lambda = std::is_class_v<F> && requires { &F::operator(); };

template <class T>
class TaskPromiseBase {
 public:
  // The coroutine's own object, or its first argument, stays alive as long as the coroutine.
  TaskPromiseBase() = default;
  template <class First, class... Rest>
  explicit TaskPromiseBase(First& first, Rest&...) {
    if constexpr (std::is_base_of_v<Object, std::remove_const_t<First>>) {
      _owner = first.Object::weak_from_this().lock();
    }
    static_assert(!Lambda<First> || std::is_empty_v<First>, "a capturing lambda must not be a coroutine");
  }
  TaskPromiseBase(const TaskPromiseBase&) = delete;
  ~TaskPromiseBase() {
    if (_core) _core->Abandon();
  }

  Task<T> get_return_object();
  std::suspend_never initial_suspend() noexcept { return {}; }

  // Destroys the frame, then resumes the waiters, all inside the call that completed the last wait.
  struct Finish {
    bool await_ready() noexcept { return false; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> frame) noexcept {
      TaskPromiseBase& promise = frame.promise();
      const auto core = std::move(promise._core);
      auto outcome = std::move(promise._outcome);
      frame.destroy();
      outcome.Apply(*core);
    }
    void await_resume() noexcept {}
  };
  Finish final_suspend() noexcept { return {}; }

  void unhandled_exception() { _outcome.Failure = std::current_exception(); }

  const std::shared_ptr<TaskState<T>>& Core() const { return _core; }

 protected:
  struct Outcome {
    std::exception_ptr Failure;
    std::optional<typename TaskState<T>::Value> Value;

    void Apply(TaskState<T>& core) {
      if (Failure) {
        core.TryFail(std::move(Failure));
      } else {
        core.TrySetResult(std::move(*Value));
      }
    }
  };

  std::shared_ptr<TaskState<T>> _core = std::make_shared<TaskState<T>>();
  std::shared_ptr<const Object> _owner;
  Outcome _outcome;
};

template <class T>
class TaskPromise : public TaskPromiseBase<T> {
 public:
  using TaskPromiseBase<T>::TaskPromiseBase;
  template <class U = T>
    requires std::is_constructible_v<T, U&&>
  void return_value(U&& value) {
    this->_outcome.Value.emplace(std::forward<U>(value));
  }
};

template <>
class TaskPromise<void> : public TaskPromiseBase<void> {
 public:
  using TaskPromiseBase<void>::TaskPromiseBase;
  void return_void() { _outcome.Value.emplace(); }
};

}  // namespace detail

// Work that ends with a result, a failure or a cancellation. A coroutine starts inside the call and runs until it first
// suspends. Its awaiters resume before the completing call returns. May be awaited any number of times.
//
// A running task continues when its Task object is destroyed. Put cleanup that must always run in a scope guard: if a
// wait can never end, the frame is destroyed and only destructors run.
template <class T>
class [[nodiscard]] Task {
 public:
  using promise_type = detail::TaskPromise<T>;
  using State = detail::TaskState<T>;

  explicit Task(std::shared_ptr<State> state) : _state(std::move(state)) { _state->AddHolder(); }
  Task(const Task& other) : Task(other._state) {}
  Task(Task&& other) noexcept : _state(std::move(other._state)) {}
  Task& operator=(Task other) noexcept {
    std::swap(_state, other._state);
    return *this;
  }
  ~Task() {
    if (_state) _state->DropHolder();
  }

  template <class... Args>
  static Task FromResult(Args&&... args) {
    auto state = std::make_shared<State>();
    state->TrySetResult(std::forward<Args>(args)...);
    return Task(std::move(state));
  }
  static Task FromFailure(std::exception_ptr failure) {
    auto state = std::make_shared<State>();
    state->TryFail(std::move(failure));
    return Task(std::move(state));
  }

  bool IsDone() const { return _state->IsDone(); }
  bool IsFailed() const { return _state->Failure() != nullptr; }
  bool IsCancelled() const { return IsCancellation(_state->Failure()); }
  std::exception_ptr Failure() const { return _state->Failure(); }

  // Returns the result of a finished task, or rethrows its failure.
  T Result() const {
    if (!IsDone()) throw InvalidOperationException("The task is not done yet.");
    return _state->Take(false);
  }

  // Lets the task run on its own and drops whatever it throws: _tracker.Send(event).Ignore().
  void Ignore() const { _state->Ignore(); }

  auto operator co_await() const& { return Awaiter{*this}; }
  auto operator co_await() && { return Awaiter{std::move(*this)}; }

  // Waits for the end without taking the result or rethrowing a failure: co_await task.Ended().
  auto Ended() const { return EndAwaiter{*this}; }

 private:
  struct EndAwaiter {
    Task Awaited;

    bool await_ready() const { return Awaited.IsDone(); }
    template <class Promise>
    bool await_suspend(std::coroutine_handle<Promise> frame) {
      return Awaited._state->Wait(frame, frame.promise().Core());
    }
    void await_resume() {}
  };
  struct Awaiter : EndAwaiter {
    T await_resume() { return this->Awaited._state->Take(this->Awaited._state->HasOneHolder()); }
  };

  std::shared_ptr<State> _state;
};

template <class T>
Task<T> detail::TaskPromiseBase<T>::get_return_object() {
  return Task<T>(_core);
}

// Lets a task run without being awaited. A failure goes to UnobservedTaskFailures.
template <class T>
void Spawn(Task<T>) {}

}  // namespace qs
