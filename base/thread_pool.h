#pragma once

#include <cstdint>
#include <functional>

#include "base/time.h"

namespace qs {

// Threads for work that must not block the frame. They are started on demand.
//
// An exception from the work is rethrown on the main thread, in MainThread::Drain. At exit, the program waits for
// running work and drops the rest.
class ThreadPool {
 public:
  using Ticket = std::int64_t;

  static Ticket Run(std::function<void()> work) { return RunLater({}, std::move(work)); }

  // The delay is in real time.
  static Ticket RunLater(TimeSpan delay, std::function<void()> work);

  // Drops work that has not begun.
  static void Cancel(Ticket ticket);

  // Blocks until no work is running or due. Keeps a manually stepped clock from getting ahead of the threads.
  static void WaitUntilIdle();

  // While set, work runs one piece at a time, so its results reach the main thread in a fixed order. For tests.
  static void SetSequential(bool isSequential);
};

}  // namespace qs
