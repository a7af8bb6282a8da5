#pragma once

#include "base/callback.h"

namespace qs {

// The thread on which the client lives, and the one queue through which other threads bring work to it. The frame
// loop drains the queue once a frame.
class MainThread {
 public:
  // The calling thread is the main one from now on. Until somebody says so, it is the thread that started the program.
  static void Record();
  static bool IsCurrent();

  // Runs the action in the next Drain, in the order of posting. From any thread.
  static void Post(Action action);

  // At once when called on the main thread, otherwise like Post.
  static void Run(Action action);

  // Runs what was posted before it began; what is posted meanwhile waits for the next one. An exception ends it and
  // reaches the caller, and the actions behind the failed one stay queued.
  static void Drain();

  // Drops what is queued, so that one test leaves nothing to the next.
  static void Clear();
};

}  // namespace qs
