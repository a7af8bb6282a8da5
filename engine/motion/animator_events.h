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

// The named events of one animator and their listeners, which are destroyed with the animator.
class AnimatorEvents : public AnimatedComponent {
 public:
  // Listeners of an event are called in the order they were added.
  void AddListener(AnimatorHash event, Action listener);
  void RemoveListener(AnimatorHash event, const Action& listener);
  void RemoveAllListeners(AnimatorHash event);

  // Completes the next time the event is raised. Never completes if the animator is destroyed first.
  Task<> WaitForEventAsync(AnimatorHash event, CancellationToken token = {});

  // Raises an event: calls the listeners, then resumes the waiting tasks. An exception from a listener skips the rest.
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
