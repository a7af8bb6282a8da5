#pragma once

#include <atomic>
#include <memory>

#include "base/callback.h"
#include "base/thread_pool.h"
#include "base/time.h"

namespace qs::utils {

class IScheduler;

// An action that runs once, after a time.
class IDeferredCall {
 public:
  virtual ~IDeferredCall() = default;
};

// One that can be aborted and started again. It counts down from its construction on, for as long as somebody holds it.
class BaseDeferredCall : public Object, public IDeferredCall {
 public:
  // What brings calls to the main thread and tells the game's time. Before it is known, and once it is destroyed, calls
  // that need it fail with InvalidOperationException.
  static void Initialise(IScheduler* scheduler);

  bool IsAborted() const { return _run->Now == State::Aborted; }
  bool IsComplete() const { return _run->Now == State::Complete; }

  // The action will not run, unless Reset counts again.
  void Abort() { _run->Change(State::Counting, State::Aborted); }
  virtual void Dispose() { Abort(); }

  // Counts anew. An action that has run never runs again.
  void Reset() { Reset(_baseTimeout); }
  virtual void Reset(TimeSpan timeout) { _run->Change(State::Aborted, State::Counting); }

 protected:
  enum class State { Counting, Aborted, Complete };

  // What timers and queues hold of the call.
  struct Run {
    Action Func;
    bool ExecuteOnMainThread;
    std::atomic<State> Now = State::Counting;

    bool Change(State from, State to) { return Now.compare_exchange_strong(from, to); }
    void OnTimeout(const std::shared_ptr<Run>& self);
    void Execute();
  };

  BaseDeferredCall(TimeSpan timeout, Action func, bool executeOnMainThread);
  void OnTimeout() { _run->OnTimeout(_run); }

  const TimeSpan _baseTimeout;
  const std::shared_ptr<Run> _run;
};

// Counts real time. The action runs on a worker thread or on the main one; after no time at all inside this call, where
// the thread allows it.
class SystemDeferredCall final : public BaseDeferredCall {
 public:
  SystemDeferredCall(TimeSpan timeout, Action func, bool executeOnMainThread);
  ~SystemDeferredCall() override { Dispose(); }

  using BaseDeferredCall::Reset;
  // Throws ArgumentOutOfRangeException for a negative time and for more than 49 days.
  void Reset(TimeSpan timeout) override;
  void Dispose() override;

 private:
  ThreadPool::Ticket _timer = 0;
};

// Counts the engine's fixed steps, which come only while the game runs. Main thread only.
class ActiveAppDeferredCall final : public BaseDeferredCall {
 public:
  ActiveAppDeferredCall(TimeSpan timeout, Action func, bool executeOnMainThread);

  using BaseDeferredCall::Reset;
  void Reset(TimeSpan timeout) override;
  void Dispose() override;

 private:
  void OnGameClock(float seconds);

  TimeSpan _timeout;
};

}  // namespace qs::utils
