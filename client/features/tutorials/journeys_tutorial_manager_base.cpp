/*
 * Matches the steps of a journey to tutorial events by position: step 0 goes with the first entry
 * of _events. Startup has to run first, since it fills _events and reads the journey. Whether a
 * tutorial is due is asked of the model each time, while _journey keeps the journey as last read,
 * so that the handlers can tell which step has ended. The model's events then lead to the logging
 * and the Execute hooks.
 */
#include "client/features/tutorials/journeys_tutorial_manager_base.h"

#include <algorithm>

#include "api/journeys/records.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/tutorials/journey_tutorial_payload.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::tutorials {

void JourneysTutorialManagerBase::Initialize() {
  _journeys.OnJourneyAdvanced += {this, &JourneysTutorialManagerBase::OnJourneyAdvanced};
  _journeys.OnJourneyFoundEnded +=
      {this, [this](const std::string& journeyName) {
         if (journeyName == TutorialJourneyName() && _journey) {
           OnFinished(std::string(_journey->CurrentStep));  // a copy, as the journey is replaced
         }
       }};
  _journeys.OnJourneySkipped += {this, &JourneysTutorialManagerBase::LogTutorialSkipped};
}

void JourneysTutorialManagerBase::Reset() { _journey.reset(); }

void JourneysTutorialManagerBase::Startup() {
  _events = TutorialEvents();
  ReadJourney();
}

void JourneysTutorialManagerBase::ReadJourney() { _journey = _journeys.GetJourney(TutorialJourneyName()); }

// Returns null if there is no step left. The model can know of more steps than this tutorial: after a lost response, it
// fetches the journeys again.
std::shared_ptr<api::journeys::IJourney> JourneysTutorialManagerBase::UnfinishedJourney() const {
  // _journey only tells here that a journey has been read. Whether it is completed comes from the
  // model's current one.
  auto journey = _journey && CanBeShown() ? _journeys.GetJourney(TutorialJourneyName()) : nullptr;
  return journey && !journey->Completed ? journey : nullptr;
}

// Also true while the UI is in a tutorial state, whichever tutorial has set it, even if this
// journey is completed.
bool JourneysTutorialManagerBase::IsTutorialActive() const {
  return UnfinishedJourney() || _uiState.GetActiveStatus(app::UIState::Tutorial) ||
         _uiState.GetActiveStatus(app::UIState::TutorialLayer);
}

// With events A, B and C and a step index of 1, this starts only if the caller accepts B.
// Otherwise it changes nothing and returns false.
bool JourneysTutorialManagerBase::TryStartTutorial(const std::vector<TutorialEvent>& acceptable) {
  const auto journey = UnfinishedJourney();
  if (!journey) return false;
  const int step = _journeys.GetCurrentStepIndex(*journey);
  if (step < 0 || step >= std::ssize(_events) || std::ranges::count(acceptable, _events[step]) == 0) return false;
  // Keeps the journey that was just checked, because OnJourneyAdvanced takes the name of the
  // completed step from _journey.
  _journey = journey;
  _currentEvent.Set(_events[step]);
  OpenExpectedTutorial();
  return true;
}

std::shared_ptr<IPromise<>> JourneysTutorialManagerBase::AdvanceNextJourneyStep() {
  return _journeys.AdvanceStep(TutorialJourneyName());
}

std::shared_ptr<IPromise<>> JourneysTutorialManagerBase::FinishTutorial() {
  // Copied before the call, as OnJourneyAdvanced can replace _journey before the promise resolves.
  const std::string lastStep = _journey ? _journey->CurrentStep : "";
  auto finish = _journeys.AdvanceFinalStepAndEndJourney(TutorialJourneyName());
  finish->Then({this, [this, lastStep] { OnFinished(lastStep); }});
  return finish;
}

// OnJourneyAdvanced has already reported the end, unless the journey had ended before FinishTutorial.
void JourneysTutorialManagerBase::OnFinished(const std::string& lastStep) {
  ReadJourney();
  StepFinished();
  LogTutorialCompleted(lastStep);
  ExecuteAfterJourneyFinished();
}

// An event without a step counts as that of the first step.
bool JourneysTutorialManagerBase::IsTutorialStepActive(TutorialEvent step) const {
  const auto journey = UnfinishedJourney();
  if (!journey) return false;
  const auto found = std::ranges::find(_events, step);
  const auto index = found == _events.end() ? 0 : found - _events.begin();
  return index == _journeys.GetCurrentStepIndex(*journey);
}

void JourneysTutorialManagerBase::OnJourneyAdvanced(const std::string& journeyName) {
  if (journeyName != TutorialJourneyName() || !_journey || _journey->Completed) return;
  // _journey is still the one from before the advance, so this names the step that has just ended.
  // ReadJourney must not run earlier.
  const std::string completedStep = _journey->CurrentStep;
  ReadJourney();
  ExecuteAfterAdvanceStep();
  LogTutorialCompleted(completedStep);
  // Looks at the journey as read above, so the hook runs only when this advance has completed it.
  if (_journey && _journey->Completed) ExecuteAfterJourneyFinished();
  StepFinished();
}

// Opens the view for _currentEvent, which TryStartTutorial sets before it calls
// OpenExpectedTutorial.
void JourneysTutorialManagerBase::ShowJourneyView() {
  OpenJourneyView(views::ViewDefinitions::TutorialJourneyView, _currentEvent.Value());
}

// TutorialJourneyPresenter uses the event to find its configuration and elements, and the name to
// advance or skip the journey.
void JourneysTutorialManagerBase::OpenJourneyView(const views::CataloguedView& view, TutorialEvent step) {
  _viewManager.OpenView(view, {.Payload = views::Payload(std::make_shared<const JourneyTutorialPayload>(
                                   JourneyTutorialPayload{TutorialJourneyName(), step}))});
}

}  // namespace qs::tutorials
