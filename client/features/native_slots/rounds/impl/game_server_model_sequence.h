#pragma once

#include <functional>
#include <optional>
#include <queue>
#include <utility>

#include "base/completion_source.h"
#include "client/features/native_slots/bridge/tolvar_events.h"

namespace qs::native_slots {

// A server call that waits for its turn.
struct TolvarServerCall {
  std::function<Task<>()> Work;
  std::optional<RoundStartedPayload> Placement;  // set only for a bet placement
  CompletionSource<> Completion;
};

// The waiting server calls of one game, without the one in flight.
class GameServerModelSequence {
 public:
  bool Empty() const { return _waiting.empty(); }

  Task<> EnqueueServerCall(std::function<Task<>()> work, std::optional<RoundStartedPayload> placement = {}) {
    return _waiting.emplace(std::move(work), std::move(placement)).Completion.GetTask();
  }

  // Removes and returns the first call.
  TolvarServerCall Dequeue() {
    TolvarServerCall first = std::move(_waiting.front());
    _waiting.pop();
    return first;
  }

  // Removes and returns a bet placement that is the only waiting call.
  std::optional<TolvarServerCall> FirstEventAsRoundStarted() {
    if (_waiting.size() != 1 || !_waiting.front().Placement) return {};
    return Dequeue();
  }

 private:
  std::queue<TolvarServerCall> _waiting;
};

}  // namespace qs::native_slots
