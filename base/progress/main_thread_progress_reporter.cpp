/*
 * Sends each reported value through a coroutine that reads the shared sink only after reaching the
 * main thread, so Dispose can still empty it first.
 */
#include "base/progress/main_thread_progress_reporter.h"

#include <utility>

#include "base/task_threading.h"

namespace qs {
namespace {

// The pointer is taken by value to keep the sink alive if the reporter is destroyed meanwhile.
Task<> Deliver(std::shared_ptr<const ProgressSink> callback, float value) {
  co_await TaskThreading::SwitchToMainThread();
  const ProgressSink now = *callback;  // copied, since the sink may dispose the reporter
  now(value);
}

}  // namespace

MainThreadProgressReporter::MainThreadProgressReporter(ProgressSink callback)
    : _callback(std::make_shared<ProgressSink>(std::move(callback))) {}

void MainThreadProgressReporter::Report(float value) const { Spawn(Deliver(_callback, value)); }

void MainThreadProgressReporter::Dispose() const { *_callback = nullptr; }

}  // namespace qs
