#pragma once

#include <functional>
#include <vector>

#include "base/cancellation.h"
#include "base/completion_source.h"
#include "base/time.h"
#include "engine/frame_time.h"

namespace qs {

// Waits that main-thread tasks await. Each resumes at Moment::Routines unless noted otherwise. A cancelled wait throws
// OperationCancelledException when the engine next checks the waits, not inside Cancel.
Task<> NextFrame(CancellationToken token = {});
Task<> EndOfFrame(CancellationToken token = {});                                  // after rendering, in the same frame
Task<> AfterLateUpdate(CancellationToken token = {});                             // once every late update has run
Task<> Delay(TimeSpan span, CancellationToken token = {});                        // game time, following the time scale
Task<> RealDelay(TimeSpan span, CancellationToken token = {});                    // real time
Task<> WaitUntil(std::function<bool()> condition, CancellationToken token = {});  // tested once a frame

// The engine's list of pending waits.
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
