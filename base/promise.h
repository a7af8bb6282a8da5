#pragma once

#include <exception>
#include <memory>
#include <optional>
#include <string>
#include <tuple>
#include <utility>

#include "base/event.h"
#include "base/exception.h"

namespace qs {

// The failure of a promise that its consumer aborted.
class OperationAbortedException : public ExceptionOf<OperationAbortedException> {
 public:
  explicit OperationAbortedException(std::string message = {}, std::exception_ptr inner = nullptr);
};

enum class PromiseState { Fulfilled, Failed, Pending };

// The part of a promise that does not depend on its value types. Main thread only.
//
// Listeners run at most once, except progress listeners, and duplicates are ignored. An exception from a listener skips
// the rest of its list and goes to OnCallbackException, never to the code that resolves the promise.
class BasePromise : public Object {
 public:
  static Event<std::exception_ptr> OnCallbackException;

  PromiseState State() const { return _state; }
  // From 0 to 1, as last reported; 1 once fulfilled.
  float CurrentProgress() const { return _progress; }

  std::shared_ptr<BasePromise> Progress(Callback<float> listener);
  std::shared_ptr<BasePromise> Fail(Callback<std::exception_ptr> listener);
  // Called after either outcome.
  std::shared_ptr<BasePromise> Finally(Action listener);

  void ReportProgress(float progress);
  void ReportFail(std::exception_ptr failure);

  // Fails a pending promise, then runs the abort action that its producer gave it.
  void Abort(std::string message = {}, std::exception_ptr inner = nullptr);

  // No current listener will be called, and awaiting coroutines are destroyed.
  virtual void RemoveAllListeners();
  void RemoveFailListener(const Callback<std::exception_ptr>& listener) { _onFail -= listener; }

 protected:
  template <class... Args>
  using Listeners = CallbackList<Duplicates::Refuse, Args...>;

  explicit BasePromise(Action abortAction) : _abortAction(std::move(abortAction)) {}

  // Calls one listener or a list of them.
  template <class Listener, class... Args>
  static void Notify(const Listener& listener, const Args&... args) {
    std::exception_ptr failure;
    try {
      return listener(args...);
    } catch (...) {
      failure = std::current_exception();
    }
    OnCallbackException(failure);
  }

  void Fulfill();
  void Finish();

 private:
  Listeners<float> _onProgress;
  Listeners<std::exception_ptr> _onFail;
  Listeners<> _onFinally;
  Action _abortAction;
  std::exception_ptr _failure;
  float _progress = 0;
  PromiseState _state = PromiseState::Pending;
};

// A future result with zero or more values. The producer creates it and resolves it once. Consumers add listeners; a
// listener added after that is called immediately.
//
//   _bonus.Collect()->Then({this, &BonusPopup::Show})->Fail({this, &BonusPopup::ShowError});
//
// The producer keeps the promise alive. If a promise is destroyed while pending, its listeners are never called and the
// coroutines that await it are destroyed.
template <class... Ts>
class Promise : public BasePromise {
 public:
  explicit Promise(Action abortAction = nullptr) : BasePromise(std::move(abortAction)) {}

  std::shared_ptr<Promise> Then(Callback<Ts...> listener) {
    const auto self = Self(this);
    if (State() == PromiseState::Pending) {
      _listeners += std::move(listener);
    } else if (State() == PromiseState::Fulfilled) {
      NotifyOfValues(listener);
      Finish();
    }
    return self;
  }
  std::shared_ptr<Promise> Progress(Callback<float> listener) {
    BasePromise::Progress(std::move(listener));
    return Self(this);
  }
  std::shared_ptr<Promise> Fail(Callback<std::exception_ptr> listener) {
    BasePromise::Fail(std::move(listener));
    return Self(this);
  }
  std::shared_ptr<Promise> Finally(Action listener) {
    BasePromise::Finally(std::move(listener));
    return Self(this);
  }

  void Dispatch(Ts... values) {
    if (State() != PromiseState::Pending) return;
    const auto self = Self(this);
    _values.emplace(std::move(values)...);
    Fulfill();
    NotifyOfValues(_listeners);
    Finish();
  }

  void RemoveListener(const Callback<Ts...>& listener) { _listeners -= listener; }
  void RemoveListeners() { _listeners.Clear(); }
  void RemoveAllListeners() override {
    const auto self = Self(this);
    _listeners.Clear();
    BasePromise::RemoveAllListeners();
  }

 private:
  template <class Listener>
  void NotifyOfValues(const Listener& listener) {
    std::apply([&](const Ts&... values) { Notify(listener, values...); }, *_values);
  }

  Listeners<Ts...> _listeners;
  std::optional<std::tuple<Ts...>> _values;
};

// The names that interfaces use for promises.
template <class... Ts>
using IPromise = Promise<Ts...>;

extern template class Promise<>;

}  // namespace qs
