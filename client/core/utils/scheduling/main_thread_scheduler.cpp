/*
 * Runs actions on the main thread, tying those posted from other threads to this component's
 * lifetime.
 */
#include "client/core/utils/scheduling/main_thread_scheduler.h"

#include <utility>

#include "base/main_thread.h"

namespace qs::utils {

void MainThreadScheduler::Schedule(Action action) {
  if (MainThread::IsCurrent()) return action();
  MainThread::Post({this, [action = std::move(action)] { action(); }});
}

}  // namespace qs::utils
