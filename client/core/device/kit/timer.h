#pragma once

#include <memory>
#include <utility>

#include "client/core/device/kit/scheduler.h"

namespace qs::kit {

// Calls back repeatedly until it is stopped. Stopping is final.
class Timer final : public Object {
 public:
  Timer(std::shared_ptr<IScheduler> scheduler, Action callback)
      : _scheduler(std::move(scheduler)), _callback(std::move(callback)) {}
  ~Timer() override { Stop(); }

  void Start(TimeSpan interval) {
    if (_shouldStop) return;
    _abortHandle = _scheduler->Execute({this, [this, interval] { OnDue(interval); }}, interval);
  }

  void Stop() {
    _shouldStop = true;
    if (_abortHandle) _abortHandle->Abort();
  }

 private:
  void OnDue(TimeSpan interval) {
    if (_shouldStop) return;
    _callback();
    Start(interval);
  }

  const std::shared_ptr<IScheduler> _scheduler;
  const Action _callback;
  std::shared_ptr<IAbortHandle> _abortHandle;
  bool _shouldStop = false;
};

}  // namespace qs::kit
