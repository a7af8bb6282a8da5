#pragma once

#include "base/callback.h"

namespace qs {

// The thread that runs the client, and the queue through which other threads post work to it. The frame loop drains the
// queue once per frame.
class MainThread {
 public:
  // Makes the calling thread the main thread. The default is the thread that started the program.
  static void Record();
  static bool IsCurrent();

  // Runs the action in the next Drain, in the order of posting. Thread-safe.
  static void Post(Action action);

  // Runs the action immediately on the main thread; on other threads, posts it.
  static void Run(Action action);

  // Runs the actions posted before this call; actions posted meanwhile wait for the next call. An exception propagates
  // to the caller, and the remaining actions stay queued.
  static void Drain();

  // Drops the queued actions, so that one test does not affect the next.
  static void Clear();
};

}  // namespace qs
