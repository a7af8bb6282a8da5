/*
 * Delivers named events to listeners, which stay until they are removed, and to waiters, which
 * complete once. ExecuteAction calls the listeners first and then empties the event's list of
 * waiters. CancelWait takes a single waiter out of that list.
 */
#include "engine/motion/animator_events.h"

#include <algorithm>
#include <utility>

namespace qs {

void AnimatorEvents::AddListener(AnimatorHash event, Action listener) { _listeners[event] += std::move(listener); }

void AnimatorEvents::RemoveListener(AnimatorHash event, const Action& listener) {
  const auto found = _listeners.find(event);
  if (found != _listeners.end()) found->second -= listener;
}

void AnimatorEvents::RemoveAllListeners(AnimatorHash event) { _listeners.erase(event); }

Task<> AnimatorEvents::WaitForEventAsync(AnimatorHash event, CancellationToken token) {
  const auto waiter = std::make_shared<Waiter>();
  auto task = waiter->Source.GetTask();
  _waiters[event].push_back(waiter);
  // The waiter must be listed by now, so that CancelWait finds it even if Register calls back at
  // once.
  waiter->Cancelled = token.Register([this, event, waiter = waiter.get()] { CancelWait(event, waiter); });
  return task;
}

void AnimatorEvents::CancelWait(AnimatorHash event, const Waiter* waiter) {
  auto& waiters = _waiters[event];
  const auto found =
      std::find_if(waiters.begin(), waiters.end(), [&](const auto& each) { return each.get() == waiter; });
  if (found == waiters.end()) return;
  // Holds the waiter past the erase, which comes first because resumed code may change this list.
  const auto cancelled = *found;
  waiters.erase(found);
  cancelled->Source.TrySetCancelled();
}

void AnimatorEvents::ExecuteAction(AnimatorHash event) {
  // Keeps the object in memory while listeners run, as its anchor is read afterwards.
  const auto alive = Self(this);
  const auto listeners = _listeners.find(event);
  if (listeners != _listeners.end()) {
    const Event<> called = listeners->second;  // a copy: a listener may remove the entry
    called();
    if (!GetAnchor()->Target) return;  // a listener destroyed the animator
  }
  // A task that resumes here and waits again gets the next occurrence of the event.
  const auto waiters = _waiters.find(event);
  if (waiters == _waiters.end()) return;
  // A waiter cancelled by one resumed before it is no longer listed, so it still completes.
  for (const auto& each : std::exchange(waiters->second, {})) {
    each->Cancelled.Dispose();
    each->Source.TrySetResult();
  }
}

}  // namespace qs
