/*
 * Keeps the state behind a task: its outcome, the frames that wait for it and the count of Task
 * objects that hold it. Completion resumes the waiters, while Abandon and Strand destroy them,
 * outermost first, when no result can come. Frames are resumed or destroyed only after the lock is
 * released, since their destructors lock these cores again.
 */
#include "base/task.h"

namespace qs {

Event<std::exception_ptr>& UnobservedTaskFailures() {
  static Event<std::exception_ptr> event;
  return event;
}

namespace detail {

TaskCore::~TaskCore() {
  if (_failure && !_observed && !IsCancellation(_failure)) UnobservedTaskFailures()(_failure);
}

bool TaskCore::IsDone() const {
  const std::lock_guard lock(_lock);
  return _done;
}

std::exception_ptr TaskCore::Failure() const {
  const std::lock_guard lock(_lock);
  return _failure;
}

bool TaskCore::HasOneHolder() const {
  const std::lock_guard lock(_lock);
  return _holders == 1;
}

void TaskCore::AddHolder() {
  const std::lock_guard lock(_lock);
  ++_holders;
}

void TaskCore::DropHolder() {
  std::coroutine_handle<> stranded;
  {
    const std::lock_guard lock(_lock);
    if (--_holders == 0) stranded = std::exchange(_stranded, nullptr);
  }
  if (stranded) stranded.destroy();
}

bool TaskCore::Wait(std::coroutine_handle<> frame, std::shared_ptr<TaskCore> waiter) {
  {
    const std::lock_guard lock(_lock);
    // Tested under the lock that completion also takes, so the task cannot finish between this
    // test and the registration of the waiter.
    if (_done) return false;
    if (!_abandoned) {
      _waiters.push_back({frame, std::move(waiter)});
      return true;
    }
  }
  // The task was abandoned earlier, so the new waiter is destroyed at once instead of being
  // stored.
  waiter->Strand(frame);
  return true;
}

bool TaskCore::TryFail(std::exception_ptr failure) {
  // A promise may fail with a null exception, which a task would treat as success.
  if (!failure) failure = std::make_exception_ptr(Exception("The operation failed without a reason."));
  return TryComplete([&] { _failure = std::move(failure); });
}

void TaskCore::Ignore() {
  const std::lock_guard lock(_lock);
  _observed = true;
}

void TaskCore::Observe() {
  const std::lock_guard lock(_lock);
  _observed = true;
  if (_failure) std::rethrow_exception(_failure);
}

void TaskCore::Abandon() {
  std::vector<Waiter> waiters;
  {
    const std::lock_guard lock(_lock);
    if (_done) return;
    _abandoned = true;
    waiters.swap(_waiters);
  }
  StrandAll(std::move(waiters));
}

void TaskCore::Strand(std::coroutine_handle<> frame) {
  std::vector<Waiter> waiters;
  {
    const std::lock_guard lock(_lock);
    _abandoned = true;
    // If A awaits B and B is stranded, destroying A's frame drops its Task for B. If that was the
    // last holder, DropHolder finds B's frame here and destroys it; otherwise this method does so
    // below. Whoever exchanges the field first gets the frame, so it is destroyed once.
    _stranded = frame;
    waiters.swap(_waiters);
  }
  StrandAll(std::move(waiters));
  {
    const std::lock_guard lock(_lock);
    frame = std::exchange(_stranded, nullptr);  // null if the last awaiting frame has destroyed it
  }
  if (frame) frame.destroy();
}

void TaskCore::StrandAll(std::vector<Waiter> waiters) {
  for (Waiter& each : waiters) each.Core->Strand(each.Frame);
}

}  // namespace detail
}  // namespace qs
