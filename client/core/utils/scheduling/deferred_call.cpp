/*
 * Runs an action at most once after a delay, guarded by a state that the call object shares with
 * its timers. A thread pool timer or the game clock leads to OnTimeout, which picks the thread,
 * and then to Execute, which claims the state and runs the action. Initialise must come before any
 * call that needs the main thread or the game clock.
 */
#include "client/core/utils/scheduling/deferred_call.h"

#include <utility>

#include "base/exception.h"
#include "client/core/utils/scheduling/scheduler.h"
#include "engine/scene/handle.h"

namespace qs::utils {
namespace {

constexpr std::int64_t kNeverMilliseconds = -1;
constexpr std::int64_t kMostMilliseconds = 4'294'967'294;

Handle<IScheduler>& Scheduler() {
  static Handle<IScheduler> scheduler;
  return scheduler;
}

IScheduler& RequireScheduler() {
  IScheduler* scheduler = Scheduler().Get();
  if (!scheduler) throw InvalidOperationException("Scheduler Not Initialized");
  return *scheduler;
}

}  // namespace

void BaseDeferredCall::Initialise(IScheduler* scheduler) { Scheduler() = scheduler; }

BaseDeferredCall::BaseDeferredCall(TimeSpan timeout, Action func, bool executeOnMainThread)
    : _baseTimeout(timeout), _run(std::make_shared<Run>(std::move(func), executeOnMainThread)) {
  // Fails here, in the caller's hands, rather than later on a timer's thread.
  if (executeOnMainThread) RequireScheduler();
}

void BaseDeferredCall::Run::OnTimeout(const std::shared_ptr<Run>& self) {
  if (Now != State::Counting) return;
  if (!ExecuteOnMainThread) return Execute();
  IScheduler* scheduler = Scheduler().Get();
  if (!scheduler) return;  // the game has shut down
  if (scheduler->IsMainThread()) return Execute();
  // The queued lambda owns the state, so it can outlive the call object. Execute checks the state
  // again, so an Abort made while the action is queued still wins.
  scheduler->SubmitAction([self] { self->Execute(); });
}

void BaseDeferredCall::Run::Execute() {
  // The exchange lets one thread through if several arrive together. The state is Complete before
  // the action starts, so the action cannot be restarted from within itself.
  if (Change(State::Counting, State::Complete)) Func();
}

SystemDeferredCall::SystemDeferredCall(TimeSpan timeout, Action func, bool executeOnMainThread)
    : BaseDeferredCall(timeout, std::move(func), executeOnMainThread) {
  Reset(timeout);
}

void SystemDeferredCall::Reset(TimeSpan timeout) {
  BaseDeferredCall::Reset(timeout);
  ThreadPool::Cancel(_timer);
  // Tested before the division: 0.5 ms is not zero here, so it still goes through the timer, with
  // 0 whole milliseconds.
  if (timeout == TimeSpan()) return OnTimeout();
  const std::int64_t milliseconds = timeout.Ticks() / TimeSpan::kTicksPerMillisecond;
  if (milliseconds < kNeverMilliseconds || milliseconds > kMostMilliseconds) {
    throw ArgumentOutOfRangeException("A call cannot be deferred by " + timeout.ToString() + ".");
  }
  if (milliseconds == kNeverMilliseconds) return;
  _timer = ThreadPool::RunLater(TimeSpan(milliseconds * TimeSpan::kTicksPerMillisecond),
                                [run = _run] { run->OnTimeout(run); });
}

void SystemDeferredCall::Dispose() {
  ThreadPool::Cancel(_timer);
  Abort();
}

ActiveAppDeferredCall::ActiveAppDeferredCall(TimeSpan timeout, Action func, bool executeOnMainThread)
    : BaseDeferredCall(timeout, std::move(func), executeOnMainThread), _timeout(timeout) {
  RequireScheduler().GameClock += {this, &ActiveAppDeferredCall::OnGameClock};
}

void ActiveAppDeferredCall::Reset(TimeSpan timeout) {
  BaseDeferredCall::Reset(timeout);
  _timeout = timeout;
}

void ActiveAppDeferredCall::OnGameClock(float seconds) {
  _timeout -= TimeSpan::FromSeconds(seconds);
  // A remainder of exactly zero waits for one more step.
  if (_timeout >= TimeSpan()) return;
  // Must precede Dispose, whose Abort would otherwise stop the action from running.
  OnTimeout();
  Dispose();
}

void ActiveAppDeferredCall::Dispose() {
  Retire();
  Abort();
}

}  // namespace qs::utils
