/*
 * Runs a tutorial as popups that follow a journey's steps. Startup reads the journey and finds the
 * step index, which picks the popup in ShowTutorialStep. Claim advances the journey and runs
 * Startup again, so that the next call opens the next popup. Between opening and the end of Claim,
 * _isOpen keeps the tutorial from counting as due.
 */
#include "client/features/tutorials/journeys_tutorial.h"

#include <algorithm>

#include "api/journeys/records.h"
#include "base/promise_bridge.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::tutorials {

void JourneysTutorial::Reset() {
  _journey.reset();
  _stepIndex = -1;
  _isOpen = false;
}

void JourneysTutorial::Startup() {
  auto journey = _journeys.GetJourney(_journeyName);
  // The journey and index read earlier stay as they are. Reset clears them.
  if (!journey) return;
  _journey = std::move(journey);
  const auto& steps = _journey->Steps;
  const auto step =
      std::ranges::find(steps, _journey->CurrentStep, [](const auto& each) { return each->InternalName; });
  _stepIndex = step == steps.end() ? -1 : static_cast<int>(step - steps.begin());
}

// A flag that the backend does not know counts as set.
bool JourneysTutorial::ShouldShowTutorial() const {
  return ShouldShowNoFlagTutorial() && !_userFlags.GetFlag(TutorialFlag, true);
}

// Asks the model, which fetches the journeys again after a lost response. Otherwise a step whose end was not confirmed
// would be shown again and again.
bool JourneysTutorial::HasNoActiveJourney() const {
  const auto journey = _journey ? _journeys.GetJourney(_journeyName) : nullptr;
  return !journey || journey->Completed;
}

bool JourneysTutorial::ShowTutorialStep() {
  // There can be fewer definitions than steps: with two of them, index 2 opens nothing. This
  // returns before _isOpen is set, so a tutorial without a popup doesn't count as open.
  if (HasNoActiveJourney() || _stepIndex < 0 || _stepIndex >= std::ssize(TutorialViewDefinitions)) return false;
  _isOpen = true;
  const auto payload = TryGetPayloadOfCurrentStep(_journey->Steps[_stepIndex]->Rewards);
  _viewManager.OpenView(TutorialViewDefinitions[_stepIndex], {.Payload = payload ? views::Payload(*payload) : nullptr});
  return true;
}

void JourneysTutorial::ShowAndAdvanceTutorialStep() {
  ShowTutorialStep();
  Claim().Ignore();
}

Task<> JourneysTutorial::Claim() {
  // If this throws, _isOpen stays set, and the tutorial isn't due until Reset or a later Claim.
  co_await ToTask(_journeys.AdvanceStep(_journeyName));
  Startup();
  _isOpen = false;
}

void JourneysTutorial::EndTutorial() {
  SetFlagWithoutEndingTutorial();
  Claim().Ignore();
}

void JourneysTutorial::SetFlagWithoutEndingTutorial() { _userFlags.SetFlag(TutorialFlag, true); }

}  // namespace qs::tutorials
