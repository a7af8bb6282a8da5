#pragma once

#include <functional>
#include <vector>

#include "base/cancellation.h"
#include "base/event.h"
#include "base/task.h"
#include "engine/scene/component.h"

namespace qs::charms {

// A part of the reveal that plays once, on a row of cards.
class RevealSequence : public Component {
 public:
  Event<> Finished;  // raised once, at the end or when it is skipped

  // Does nothing if it has been started or skipped.
  void Start();
  // Shows the end, at any moment.
  void Skip();

 protected:
  using Step = std::function<Task<>(std::size_t card)>;

  virtual Task<> Play(CancellationToken token) = 0;
  virtual void ShowEnd() = 0;

  // Runs the step for each card, each a little later than the one before it. Ends with the last of them.
  static Task<> RunStaggered(std::size_t cards, float interval, const Step& step, const CancellationToken& token);
  // Ignores the time scale.
  static Task<> Pause(float seconds, CancellationToken token);

 private:
  Task<> Run();
  void Finish();

  CancellationSource _playing;
  bool _hasStarted = false;
  bool _hasFinished = false;
};

}  // namespace qs::charms
