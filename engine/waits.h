#pragma once

#include <functional>
#include <vector>

#include "base/cancellation.h"
#include "base/completion_source.h"
#include "base/time.h"
#include "engine/frame_time.h"

namespace qs {

// Waits of tasks, on the main thread. Each resumes inside the frame's update step unless it says otherwise; a
// cancellation is noticed there too, and surfaces as OperationCancelledException.
Task<> NextFrame(CancellationToken token = {});
Task<> EndOfFrame(CancellationToken token = {});                                  // after rendering, in the same frame
Task<> AfterLateUpdate(CancellationToken token = {});                             // once every late update has run
Task<> Delay(TimeSpan span, CancellationToken token = {});                        // game time, following the time scale
Task<> RealDelay(TimeSpan span, CancellationToken token = {});                    // real time
Task<> WaitUntil(std::function<bool()> condition, CancellationToken token = {});  // tested once a frame

// The engine's list of them.
class FrameWaits {
 public:
  enum class Until { Condition, AfterLateUpdate, EndOfFrame };

  Task<> Add(Until moment, std::function<bool(const FrameTime&)> isDue, CancellationToken token);
  void RunFrame(const FrameTime& time);
  void RunMoment(Until moment);

 private:
  struct Pending {
    Until Moment;
    std::function<bool(const FrameTime&)> IsDue;
    CancellationToken Token;
    CompletionSource<> Source;
  };

  void Run(Until moment, const FrameTime& time);
  static bool Settle(const Pending& wait, Until moment, const FrameTime& time);

  std::vector<Pending> _pending;
};

}  // namespace qs
