#pragma once

#include <memory>

#include "client/features/tutorials/journey_view/tutorial_elements_store.h"
#include "client/gui/views/sub_view.h"
#include "engine/scene/fields.h"

namespace qs::tutorials {

class TutorialElement;

// Finds the tutorial elements of a screen, or of a part of it. Its presenter passes them on to the journey view.
class TutorialElementsSubview final : public views::SubView {
 public:
  using ElementList = ITutorialElementsStore::ElementList;
  using Element = std::shared_ptr<ITutorialElement>;

  Event<> OnTutorialElementsReady;
  Event<const ElementList&> OnTutorialElementsGet;  // with all elements found so far
  Event<const Element&> OnTutorialElementsRemoved;

  const ElementList& TutorialElements() const { return _tutorialElements; }
  void GetTutorialElements();

  void AddTutorialElement(const Element& element);
  void RemoveTutorialElement(const Element& element);

 private:
  void OnStart() override { OnTutorialElementsReady(); }
  void Add(const ElementList& elements);

  ElementList _tutorialElements;
};

// Registers an element that appears while its screen is open, such as one on a list's item.
class TutorialElementLifecycleController final : public Component {
 public:
  Ref<tutorials::TutorialElement> TutorialElement{"_tutorialElement"};

 private:
  void OnStart() override;
  void OnDestroyed() override;

  Handle<TutorialElementsSubview> _tutorialElementsSubview;
  TutorialElementsSubview::Element _registered;  // it may be destroyed before this component
};

}  // namespace qs::tutorials
