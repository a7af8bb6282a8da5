/*
 * Keeps the list of a screen's tutorial elements and raises events when it grows or shrinks.
 * Elements come in by a search through the children or, for those that appear later, from a
 * TutorialElementLifecycleController, which registers its element on start and withdraws it when
 * destroyed.
 */
#include "client/features/tutorials/journey_view/tutorial_elements_subview.h"

#include <algorithm>

#include "client/features/tutorials/journey_view/tutorial_element_component.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::tutorials::TutorialElementsSubview>;
template class qs::KnownComponent<qs::tutorials::TutorialElementLifecycleController>;

namespace qs::tutorials {

void TutorialElementsSubview::GetTutorialElements() {
  ElementList found;
  for (TutorialElement* each : Owner().GetAllInChildren<TutorialElement>(Search::All)) found.push_back(Self(each));
  Add(found);
}

void TutorialElementsSubview::AddTutorialElement(const Element& element) { Add({element}); }

void TutorialElementsSubview::Add(const ElementList& elements) {
  const auto former = _tutorialElements.size();
  for (const auto& each : elements) {
    // Checked against the growing list, so a duplicate within the same call is skipped too.
    if (std::ranges::count(_tutorialElements, each) == 0) _tutorialElements.push_back(each);
  }
  // Listeners get a copy, which stays intact if one of them adds or removes elements meanwhile. A
  // call that adds nothing new raises no event.
  if (_tutorialElements.size() > former) OnTutorialElementsGet(ElementList(_tutorialElements));
}

void TutorialElementsSubview::RemoveTutorialElement(const Element& element) {
  // An element that was not held, or was already removed, is not reported.
  if (std::erase(_tutorialElements, element) > 0) OnTutorialElementsRemoved(element);
}

void TutorialElementLifecycleController::OnStart() {
  _tutorialElementsSubview = Owner().GetInParents<TutorialElementsSubview>();
  // Without a subview above it the controller registers nothing, and OnDestroyed then has nothing
  // to withdraw.
  if (!_tutorialElementsSubview) return;
  _registered = Self(&*TutorialElement);
  _tutorialElementsSubview->AddTutorialElement(_registered);
}

void TutorialElementLifecycleController::OnDestroyed() {
  if (_tutorialElementsSubview) _tutorialElementsSubview->RemoveTutorialElement(_registered);
}

}  // namespace qs::tutorials
