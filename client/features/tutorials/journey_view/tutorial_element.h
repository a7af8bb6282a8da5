#pragma once

#include "base/event.h"
#include "client/features/tutorials/tutorial_event.h"

namespace qs::tutorials {

// A part of a screen that changes while the journey view shows certain sub-steps: it is raised above the dark overlay,
// hidden, locked and so on. It changes back when the last of them is left.
class ITutorialElement {
 public:
  virtual ~ITutorialElement() = default;

  // Whether the journey view moves on when the element leaves the screen.
  virtual bool ShouldAdvanceOnClear() const = 0;
  // The elements of a sub-step change in ascending order of this number.
  virtual int OrderOfExecutions() const = 0;

  // Lists one more sub-step.
  virtual void Initialize(TutorialEvent event, int subStep) = 0;
  virtual bool IsTutorialEventValid(TutorialEvent event) const = 0;
  virtual bool IsStepValid(TutorialEvent event, int subStep) const = 0;

  virtual void ActivateBehaviour(TutorialEvent event, int subStep) = 0;
  // Call with the sub-step that is left.
  virtual void Reset(TutorialEvent event, int subStep) = 0;
  virtual void ForceReset() = 0;
};

// An element with which the player moves the tutorial on.
class IProgressableTutorialElement : public virtual ITutorialElement {
 public:
  Event<> ProgressEvent;

  // Drops all listeners of ProgressEvent.
  virtual void ResetCallback() = 0;
};

}  // namespace qs::tutorials
