#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>

#include "base/cancellation.h"
#include "base/completion_source.h"
#include "base/main_thread.h"
#include "base/task.h"
#include "base/thread_pool.h"

namespace qs {

namespace detail {

// Work that is sent to a worker thread. This object, including the function's captures, is created and destroyed on the
// main thread.
template <class F, class T>
class PoolWork {
 public:
  PoolWork(F work, CancellationToken token) : _work(std::move(work)), _token(std::move(token)) {}

  Task<T> Outcome() const { return _source.GetTask(); }

  void Run() {
    try {
      _token.ThrowIfCancelled();
      if constexpr (std::is_void_v<T>) {
        _work();
        _result.emplace();
      } else {
        _result.emplace(_work());
      }
    } catch (...) {
      _failure = std::current_exception();
    }
  }

  void Finish() {
    if (_token.IsCancelled()) {
      _source.TrySetCancelled();
    } else if (_failure) {
      _source.TrySetException(_failure);
    } else {
      _source.TrySetResult(std::move(*_result));
    }
  }

 private:
  F _work;
  const CancellationToken _token;
  const CompletionSource<T> _source;
  std::optional<typename TaskState<T>::Value> _result;
  std::exception_ptr _failure;
};

// Posts the continuation only after the coroutine is suspended. A plain task would not do: the main thread could
// complete it before the worker awaits it, and the coroutine would then continue on the worker.
struct [[nodiscard]] MainThreadSwitch {
  bool await_ready() const { return MainThread::IsCurrent(); }
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> frame) const {
    const CompletionSource<> source;
    source.GetTask().Ended().await_suspend(frame);
    MainThread::Post([source] { source.TrySetResult(); });
  }
  void await_resume() const {}
};

}  // namespace detail

// Moves work between threads, so that the awaiting coroutine always resumes on the main thread.
class TaskThreading {
 public:
  // Runs the function on a worker thread. The outcome arrives on the main thread in the next frame; if the token is
  // cancelled by then, the task is cancelled. The function must not touch main-thread state.
  //
  //   auto answer = co_await TaskThreading::RunOnThreadPool([text = std::move(text)] { return Parse(text); }, token);
  template <class F, class T = std::invoke_result_t<F&>>
  static Task<T> RunOnThreadPool(F work, CancellationToken token = {}) {
    if (token.IsCancelled()) return Task<T>::FromFailure(std::make_exception_ptr(OperationCancelledException()));
    auto job = std::make_shared<detail::PoolWork<F, T>>(std::move(work), std::move(token));
    auto outcome = job->Outcome();
    ThreadPool::Run([job = std::move(job)]() mutable {
      job->Run();
      MainThread::Post([job = std::move(job)] { job->Finish(); });
    });
    return outcome;
  }

  // Delivers the task's outcome on the main thread: immediately if the task ends there, otherwise in the next frame.
  template <class T>
  static Task<T> ToMainThread(Task<T> task) {
    co_await task.Ended();
    co_await SwitchToMainThread();
    co_return co_await std::move(task);
  }

  // Await it to continue on the main thread: immediately if already there, otherwise in the next frame.
  static detail::MainThreadSwitch SwitchToMainThread() { return {}; }
};

}  // namespace qs
