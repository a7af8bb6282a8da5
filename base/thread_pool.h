#pragma once

#include <cstdint>
#include <functional>

#include "base/time.h"

namespace qs {

// Threads for work that must not hold up the frame. They start when they are needed.
//
// What the work throws is thrown again on the main thread, when that drains its queue. When the program ends, it waits
// for the work under way and drops the rest.
class ThreadPool {
 public:
  using Ticket = std::int64_t;

  static Ticket Run(std::function<void()> work) { return RunLater({}, std::move(work)); }

  // After so much real time.
  static Ticket RunLater(TimeSpan delay, std::function<void()> work);

  // Drops work that has not begun.
  static void Cancel(Ticket ticket);

  // Blocks until no work runs or is due. For a clock that is stepped by hand, and must not outrun the threads.
  static void WaitUntilIdle();
};

}  // namespace qs
