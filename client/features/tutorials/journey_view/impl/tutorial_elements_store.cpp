/*
 * Keeps the elements that tutorials can highlight and tells listeners about changes. Adding and
 * RemoveTutorialElement raise the modified event, while ClearTutorialElements raises the removed
 * event with just the elements that were really in the store.
 */
#include "client/features/tutorials/journey_view/impl/tutorial_elements_store.h"

#include <algorithm>

#include "client/features/tutorials/journey_view/tutorial_element.h"

namespace qs::tutorials {

void TutorialElementsStore::AddTutorialElements(const ElementList& elements) {
  for (const auto& each : elements) {
    if (std::ranges::count(*_tutorialElements, each) == 0) _tutorialElements->push_back(each);
  }
  RaiseModified();
}

void TutorialElementsStore::RemoveTutorialElement(const std::shared_ptr<ITutorialElement>& element) {
  std::erase(*_tutorialElements, element);
  RaiseModified();
}

void TutorialElementsStore::ClearTutorialElements(const ElementList& elements) {
  ElementList removed;
  std::erase_if(*_tutorialElements, [&](const auto& each) {
    if (std::ranges::count(elements, each) == 0) return false;
    removed.push_back(each);
    return true;
  });
  // Raised after the erasure, so listeners find the store already without these elements.
  if (!removed.empty()) OnTutorialElementsRemoved(removed);
}

Seq<std::shared_ptr<ITutorialElement>> TutorialElementsStore::GetTutorialElements(TutorialEvent event) const {
  // The sequence shares the list, so one obtained earlier also shows later changes.
  return Seq(_tutorialElements).Where([event](const auto& each) { return each->IsTutorialEventValid(event); });
}

}  // namespace qs::tutorials
