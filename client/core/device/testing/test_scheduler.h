/*
 * Keeps a virtual clock and a list of pending callbacks sorted by due time. Execute files a
 * delayed callback in the list, Advance moves the clock and runs what has come due, and the handle
 * that Execute returns takes its entry out again. Handle and scheduler share the list, so an abort
 * stays valid even after the scheduler is destroyed.
 */
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "client/core/device/kit/scheduler.h"

namespace qs::kit {

// Runs callbacks only when the test advances the time.
class TestScheduler final : public IScheduler {
 public:
  std::shared_ptr<IAbortHandle> Execute(Action callback, std::optional<TimeSpan> delay = {}) override {
    if (delay.value_or(TimeSpan()) == TimeSpan()) {
      callback();
      return std::make_shared<AbortHandle>();
    }
    const auto entry = std::make_shared<Entry>(Entry{_currentTime + *delay, std::move(callback)});
    const auto isLater = [](TimeSpan due, const auto& each) { return due < each->Due; };
    // Inserts behind entries with the same due time, so callbacks that are due together run in the
    // order in which they were scheduled.
    _schedule->insert(std::upper_bound(_schedule->begin(), _schedule->end(), entry->Due, isLater), entry);
    return std::make_shared<AbortHandle>(_schedule, entry);
  }

  // Runs the callbacks that become due within the span, each at its own due time.
  void Advance(TimeSpan span) {
    const TimeSpan end = _currentTime + span;
    while (!_schedule->empty() && _schedule->front()->Due <= end) {
      const auto next = _schedule->front();
      // Removed before the call, because the callback may change the list. From time 0,
      // Advance(10) runs a callback due at 3, and also one that it schedules with a delay of 4, at
      // 7.
      _schedule->erase(_schedule->begin());
      _currentTime = next->Due;
      next->Callback();
    }
    _currentTime = end;
  }

  std::size_t ScheduledCount() const { return _schedule->size(); }

 private:
  struct Entry {
    TimeSpan Due;
    Action Callback;
  };
  using Schedule = std::vector<std::shared_ptr<Entry>>;  // earliest first

  class AbortHandle final : public IAbortHandle {
   public:
    AbortHandle() = default;
    AbortHandle(std::shared_ptr<Schedule> schedule, std::shared_ptr<Entry> entry)
        : _schedule(std::move(schedule)), _entry(std::move(entry)) {}
    void Abort() override {
      if (_schedule) std::erase(*_schedule, _entry);
    }

   private:
    std::shared_ptr<Schedule> _schedule;
    std::shared_ptr<Entry> _entry;
  };

  const std::shared_ptr<Schedule> _schedule = std::make_shared<Schedule>();
  TimeSpan _currentTime;
};

}  // namespace qs::kit
