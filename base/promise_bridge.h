#pragma once

#include <exception>
#include <memory>
#include <utility>

#include "base/cancellation.h"
#include "base/completion_source.h"
#include "base/promise.h"
#include "base/task.h"

namespace qs {

namespace detail {

template <class T, class... Ts>
Task<T> WaitFor(std::shared_ptr<IPromise<Ts...>> promise, Callback<float> progress, const CancellationToken& token) {
  const CompletionSource<T> source;
  auto registration = token.Register([source] { source.TrySetCancelled(); });
  promise->Then([source](Ts... value) { source.TrySetResult(std::move(value)...); });
  if (progress) promise->Progress([progress](float value) { progress(value); });
  promise->Fail([source](std::exception_ptr failure) { source.TrySetException(std::move(failure)); });
  promise->Finally([registration = std::move(registration)]() mutable { registration.Dispose(); });
  return source.GetTask();
}

template <class T, class... Ts>
Task<> Resolve(std::shared_ptr<Promise<Ts...>> promise, Task<T> task) {
  try {
    if constexpr (sizeof...(Ts) == 0) {
      co_await task;
      promise->Dispatch();
    } else {
      promise->Dispatch(co_await task);
    }
  } catch (...) {
    promise->ReportFail(std::current_exception());
  }
}

}  // namespace detail

// Lets a coroutine await a promise: co_await ToTask(_shop.Load(), token). Cancelling ends only the wait; the promise
// continues and still reports to the progress listener.
//
// If a pending promise is destroyed or its listeners are removed, the waiting coroutine is destroyed. So do not keep a
// reference: a coroutine that holds the promise in a variable, or in a call chain inside the co_await, keeps it alive
// and can wait forever.
template <class T>
Task<T> ToTask(std::shared_ptr<IPromise<T>> promise, Callback<float> progress, CancellationToken token = {}) {
  return detail::WaitFor<T>(std::move(promise), std::move(progress), token);
}
inline Task<> ToTask(std::shared_ptr<IPromise<>> promise, Callback<float> progress, CancellationToken token = {}) {
  return detail::WaitFor<void>(std::move(promise), std::move(progress), token);
}
template <class T>
Task<T> ToTask(std::shared_ptr<IPromise<T>> promise, CancellationToken token = {}) {
  return detail::WaitFor<T>(std::move(promise), nullptr, token);
}
inline Task<> ToTask(std::shared_ptr<IPromise<>> promise, CancellationToken token = {}) {
  return detail::WaitFor<void>(std::move(promise), nullptr, token);
}

// Wraps a task in a promise. A cancelled task fails the promise; aborting the promise leaves the task running.
template <class T>
std::shared_ptr<IPromise<T>> ToPromise(Task<T> task) {
  auto promise = Make<Promise<T>>();
  Spawn(detail::Resolve(promise, std::move(task)));
  return promise;
}
inline std::shared_ptr<IPromise<>> ToPromise(Task<> task) {
  auto promise = Make<Promise<>>();
  Spawn(detail::Resolve(promise, std::move(task)));
  return promise;
}

}  // namespace qs
