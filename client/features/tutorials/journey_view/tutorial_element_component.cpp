/*
 * Decides when a tutorial element changes its object and when it changes it back, and leaves the
 * change itself to Apply and Undo of the derived classes. Sub-steps listed in a row count as one
 * run, and _isActivated keeps Apply from running twice within it.
 */
#include "client/features/tutorials/journey_view/tutorial_element_component.h"

#include <algorithm>

#include "engine/scene/game_object.h"

namespace qs::tutorials {

bool TutorialEventSubSteps::Lists(int subStep) const { return std::ranges::count(*SubSteps, subStep) > 0; }

void TutorialElement::Initialize(TutorialEvent event, int subStep) {
  auto& added = _tutorialEventSubSteps.Add();
  added.TutorialEvent = event;
  added.SubSteps = {subStep};
}

const TutorialEventSubSteps* TutorialElement::FindFirst(TutorialEvent event) const {
  for (const auto& each : _tutorialEventSubSteps) {
    if (each->TutorialEvent == event) return each.get();
  }
  return nullptr;
}

bool TutorialElement::IsTutorialEventValid(TutorialEvent event) const { return FindFirst(event) != nullptr; }

bool TutorialElement::IsStepValid(TutorialEvent event, int subStep) const {
  return std::ranges::any_of(_tutorialEventSubSteps,
                             [&](const auto& each) { return each->TutorialEvent == event && each->Lists(subStep); });
}

void TutorialElement::ActivateBehaviour(TutorialEvent event, int subStep) {
  const auto* subSteps = FindFirst(event);
  const bool isDestroyed = !Owner().GetScene();  // a screen can destroy a part of it without telling the store
  // With [1, 2], sub-step 1 applies because 0 is not listed, while 2 returns here because 1 is.
  if (!subSteps || subSteps->Lists(subStep - 1) || _isActivated || isDestroyed) return;
  Apply();
  _isActivated = true;
}

void TutorialElement::Reset(TutorialEvent event, int subStep) {
  const auto* subSteps = FindFirst(event);
  // With [1, 2], leaving 1 changes nothing, as 2 continues the run; leaving 2 undoes it.
  if (subSteps && !subSteps->Lists(subStep + 1) && _isActivated) ForceReset();
}

void TutorialElement::ForceReset() {
  _isActivated = false;
  // An object that has left its scene has nothing to restore, but the flag above is cleared all
  // the same.
  if (Owner().GetScene()) Undo();
}

}  // namespace qs::tutorials
