/*
 * Runs a sequence at most once and raises Finished once, whether it plays to its end or is
 * skipped. The two flags settle what happens when Start, Skip and the end of Play meet in any
 * order.
 */
#include "client/features/charms/reveal/ui/reveal_sequence.h"

#include <utility>

#include "base/when_all.h"
#include "engine/waits.h"

namespace qs::charms {
namespace {

// Takes its arguments by value, since the coroutine outlives the references passed to
// RunStaggered.
Task<> RunLater(std::size_t card, TimeSpan delay, std::function<Task<>(std::size_t)> step, CancellationToken token) {
  if (card > 0) co_await RealDelay(delay, std::move(token));
  co_await step(card);
}

}  // namespace

void RevealSequence::Start() {
  if (!std::exchange(_hasStarted, true)) Spawn(Run());
}

Task<> RevealSequence::Run() {
  _playing = CancellationSource({DestroyToken()});
  co_await Play(_playing.Token());
  Finish();
}

void RevealSequence::Skip() {
  if (_hasFinished) return;
  // Keeps a later Start from playing a sequence that was skipped before it began.
  _hasStarted = true;
  // Cancelled before ShowEnd, so that steps still waiting don't go on to disturb the final state.
  _playing.Cancel();
  ShowEnd();
  Finish();
}

void RevealSequence::Finish() {
  // The flag is set before the event is raised, so a handler that calls Skip returns at once.
  if (!std::exchange(_hasFinished, true)) Finished();
}

Task<> RevealSequence::RunStaggered(std::size_t cards, float interval, const Step& step,
                                    const CancellationToken& token) {
  std::vector<Task<>> steps;
  for (std::size_t i = 0; i < cards; ++i) {
    // With an interval of 0.2 s, three cards start after 0, 0.2 and 0.4 s; the steps may overlap.
    steps.push_back(RunLater(i, TimeSpan::FromSeconds(interval * static_cast<float>(i)), step, token));
  }
  return WhenAll(std::move(steps));
}

Task<> RevealSequence::Pause(float seconds, CancellationToken token) {
  return RealDelay(TimeSpan::FromSeconds(seconds), std::move(token));
}

}  // namespace qs::charms
