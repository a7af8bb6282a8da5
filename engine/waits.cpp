/*
 * Lets tasks wait for a later frame, a point within the frame, a time or a condition. The free
 * functions turn each wait into a moment and a test, and FrameWaits::Add puts them on the engine's
 * list with a completion source. RunFrame and RunMoment then go through the list, and Settle
 * completes, fails or cancels the waits that are ready. The others stay on the list for the next
 * run.
 */
#include "engine/waits.h"

#include <iterator>
#include <utility>

#include "engine/engine.h"

namespace qs {
namespace {

Task<> At(FrameWaits::Until moment, CancellationToken token) {
  return Engine::Current().Waits().Add(moment, [](const FrameTime&) { return true; }, std::move(token));
}

Task<> When(std::function<bool(const FrameTime&)> isDue, CancellationToken token) {
  return Engine::Current().Waits().Add(FrameWaits::Until::Condition, std::move(isDue), std::move(token));
}

// Checks the frame number, because a wait started by a tap or a response would otherwise end in the same frame.
template <class IsDue>
Task<> InALaterFrame(IsDue isDue, CancellationToken token) {
  const std::int64_t begun = Engine::Current().Time().Frame;
  // Even a delay of zero begun in frame 10 ends in frame 11 at the earliest.
  return When([=](const FrameTime& time) { return time.Frame > begun && isDue(time); }, std::move(token));
}

void CheckSpan(TimeSpan span) {
  if (span < TimeSpan()) throw ArgumentOutOfRangeException("A delay cannot be negative.");
}

}  // namespace

Task<> NextFrame(CancellationToken token) {
  return InALaterFrame([](const FrameTime&) { return true; }, std::move(token));
}

Task<> EndOfFrame(CancellationToken token) { return At(FrameWaits::Until::EndOfFrame, std::move(token)); }
Task<> AfterLateUpdate(CancellationToken token) { return At(FrameWaits::Until::AfterLateUpdate, std::move(token)); }

Task<> Delay(TimeSpan span, CancellationToken token) {
  CheckSpan(span);
  const double due = Engine::Current().Time().SinceStart + span.TotalSeconds();
  return InALaterFrame([due](const FrameTime& time) { return time.SinceStart >= due; }, std::move(token));
}

Task<> RealDelay(TimeSpan span, CancellationToken token) {
  CheckSpan(span);
  const double due = Engine::Current().Time().RealSinceStart + span.TotalSeconds();
  return InALaterFrame([due](const FrameTime& time) { return time.RealSinceStart >= due; }, std::move(token));
}

Task<> WaitUntil(std::function<bool()> condition, CancellationToken token) {
  // This skips InALaterFrame, so a condition that already holds may end the wait in the frame that
  // began it.
  return When([condition = std::move(condition)](const FrameTime&) { return condition(); }, std::move(token));
}

Task<> FrameWaits::Add(Until moment, std::function<bool(const FrameTime&)> isDue, CancellationToken token) {
  // A token cancelled beforehand fails the task at once, without a place on the list.
  if (token.IsCancelled()) return Task<>::FromFailure(std::make_exception_ptr(OperationCancelledException()));
  CompletionSource<> source;
  auto task = source.GetTask();
  _pending.push_back({moment, std::move(isDue), std::move(token), std::move(source)});
  return task;
}

void FrameWaits::RunFrame(const FrameTime& time) { Run(Until::Condition, time); }
void FrameWaits::RunMoment(Until moment) { Run(moment, {}); }

void FrameWaits::Run(Until moment, const FrameTime& time) {
  // A resumed task may start a new wait, which is not checked until the next run.
  auto pending = std::exchange(_pending, {});
  std::vector<Pending> left;
  for (auto& each : pending) {
    if (!Settle(each, moment, time)) left.push_back(std::move(each));
  }
  // The waits that are left go in front of those added during this run, which keeps the list in
  // the order the waits began.
  _pending.insert(_pending.begin(), std::move_iterator(left.begin()), std::move_iterator(left.end()));
}

bool FrameWaits::Settle(const Pending& wait, Until moment, const FrameTime& time) {
  // Cancellation is checked before the moment, so whichever run comes next ends a cancelled wait,
  // even one meant for another moment.
  if (wait.Token.IsCancelled()) return wait.Source.TrySetCancelled();
  if (wait.Moment != moment) return false;
  // An exception from the condition fails only the task that waits on it; the run goes on with the
  // rest.
  try {
    if (!wait.IsDue(time)) return false;
  } catch (...) {
    return wait.Source.TrySetException(std::current_exception());
  }
  return wait.Source.TrySetResult();
}

}  // namespace qs
