/*
 * Declares the in-memory store between the screens, which add and remove their elements, and the
 * journey view, which asks for those of an event. Duplicates are not stored.
 */
#pragma once

#include <memory>

#include "client/core/wiring/model.h"
#include "client/features/tutorials/journey_view/tutorial_elements_store.h"

namespace qs::tutorials {

class TutorialElementsStore final : public Model, public ITutorialElementsStore {
 public:
  // Empties the list without raising an event.
  void Reset() override { _tutorialElements->clear(); }

  void AddTutorialElements(const ElementList& elements) override;
  void RemoveTutorialElement(const std::shared_ptr<ITutorialElement>& element) override;
  void ClearTutorialElements(const ElementList& elements) override;
  Seq<std::shared_ptr<ITutorialElement>> GetTutorialElements(TutorialEvent event) const override;

 private:
  // A listener may change the store, so it gets a copy.
  void RaiseModified() { OnTutorialElementsModified(ElementList(*_tutorialElements)); }

  // The pointer is const because sequences already handed out refer to this very list.
  const std::shared_ptr<ElementList> _tutorialElements = std::make_shared<ElementList>();
};

}  // namespace qs::tutorials
