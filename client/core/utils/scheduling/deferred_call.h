#pragma once

#include <atomic>
#include <memory>

#include "base/callback.h"
#include "base/thread_pool.h"
#include "base/time.h"

namespace qs::utils {

class IScheduler;

// An action that runs once, after a delay.
class IDeferredCall {
 public:
  virtual ~IDeferredCall() = default;
};

// A deferred call that can be aborted and restarted. The countdown starts at construction and runs only while the
// object is alive.
class BaseDeferredCall : public Object, public IDeferredCall {
 public:
  // Sets the scheduler that provides main-thread dispatch and game time. Without a live scheduler, calls that need one
  // throw InvalidOperationException.
  static void Initialise(IScheduler* scheduler);

  bool IsAborted() const { return _run->Now == State::Aborted; }
  bool IsComplete() const { return _run->Now == State::Complete; }

  // The action will not run unless Reset restarts the countdown.
  void Abort() { _run->Change(State::Counting, State::Aborted); }
  virtual void Dispose() { Abort(); }

  // Restarts the countdown. An action that has already run never runs again.
  void Reset() { Reset(_baseTimeout); }
  virtual void Reset(TimeSpan timeout) { _run->Change(State::Aborted, State::Counting); }

 protected:
  enum class State { Counting, Aborted, Complete };

  // The state shared with timers and queues.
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

// Counts real time. The action runs on a worker thread or on the main thread. With a zero delay it runs synchronously,
// if the calling thread is allowed to run it.
class SystemDeferredCall final : public BaseDeferredCall {
 public:
  SystemDeferredCall(TimeSpan timeout, Action func, bool executeOnMainThread);
  ~SystemDeferredCall() override { Dispose(); }

  using BaseDeferredCall::Reset;
  // A delay of -1 ms means never. Throws ArgumentOutOfRangeException below that and for more than about 49 days.
  void Reset(TimeSpan timeout) override;
  void Dispose() override;

 private:
  ThreadPool::Ticket _timer = 0;
};

// Counts the engine's fixed steps, so it pauses while the game is not running. Main thread only.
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
