#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/collections/bindable_property.h"
#include "base/promise.h"
#include "client/features/tutorials/tutorial_event.h"

namespace qs::tutorials {

// A tutorial whose progress the backend keeps as a journey. Each step of the journey is one tutorial event. A screen
// offers the events that it can show:
//
//   if (_charmsTutorial.TryStartTutorial({TutorialEvent::CharmsWelcomePopup})) return;
//
// Bind each tutorial to this interface too, and to IStartupTutorial.
class IJourneysTutorialManagerBase {
 public:
  virtual ~IJourneysTutorialManagerBase() = default;

  Event<> StepFinished;

  // Whether any tutorial is on screen, or this one isn't completed.
  virtual bool IsTutorialActive() const = 0;
  // The event of the step that was opened last.
  virtual collections::IBindableProperty<TutorialEvent>& CurrentTutorialEvent() = 0;
  // Opens the current step. Returns false if the tutorial is over, or if its step is none of these.
  virtual bool TryStartTutorial(const std::vector<TutorialEvent>& acceptable) = 0;
  virtual std::shared_ptr<IPromise<>> AdvanceNextJourneyStep() = 0;
  virtual std::shared_ptr<IPromise<>> FinishTutorial() = 0;
  virtual bool IsTutorialStepActive(TutorialEvent step) const = 0;
  virtual const std::string& TutorialJourneyName() const = 0;
};

}  // namespace qs::tutorials
