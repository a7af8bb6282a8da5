#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "base/cancellation.h"
#include "base/completion_source.h"
#include "base/event.h"
#include "engine/motion/animator_hash.h"
#include "engine/motion/animators.h"

namespace qs {

// The named events of one animator, and who listens. All of that goes with the animator.
class AnimatorEvents : public AnimatedComponent {
 public:
  // Listeners of an event are called in the order in which they came.
  void AddListener(AnimatorHash event, Action listener);
  void RemoveListener(AnimatorHash event, const Action& listener);
  void RemoveAllListeners(AnimatorHash event);

  // Done when the event comes next. Who still waits when the animator is destroyed never resumes.
  Task<> WaitForEventAsync(AnimatorHash event, CancellationToken token = {});

  // Raises an event: the listeners hear it first, then those who wait. What a listener throws ends it.
  void ExecuteAction(AnimatorHash event);

 private:
  struct Waiter {
    CompletionSource<> Source;
    CancellationRegistration Cancelled;
  };

  void CancelWait(AnimatorHash event, const Waiter* waiter);

  std::unordered_map<AnimatorHash, Event<>> _listeners;
  std::unordered_map<AnimatorHash, std::vector<std::shared_ptr<Waiter>>> _waiters;
};

}  // namespace qs
