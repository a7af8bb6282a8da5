#pragma once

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

// One piece of work on its way to a worker thread and back. It begins and ends on the main thread, and so does all that
// the function holds.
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

}  // namespace detail

// Moves work between the main thread and the others, so that nobody has to think about where he resumes.
class TaskThreading {
 public:
  // Runs the function on a worker thread. The outcome always arrives on the main thread, with the next frame; when the
  // token was cancelled by then, it is that. The function must not touch what belongs to the main thread.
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

  // The same outcome, on the main thread: at once when the task ends there, otherwise with the next frame.
  template <class T>
  static Task<T> ToMainThread(Task<T> task) {
    co_await task.Ended();
    co_await SwitchToMainThread();
    co_return co_await std::move(task);
  }

  // Done already on the main thread, otherwise with the next frame.
  static Task<> SwitchToMainThread();
};

}  // namespace qs
