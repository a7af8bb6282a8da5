#pragma once

#include <string>
#include <utility>
#include <vector>

#include "client/features/tutorials/journey_view/tutorial_element_component.h"
#include "client/features/tutorials/raised_canvas.h"

namespace qs {
class Button;
class Renderer;
}  // namespace qs

namespace qs::tutorials {

// The sub-steps whose panel is placed next to the element.
struct TutorialStepPosition {
  Setting<bool> UseObjectPosition{"UseObjectPosition"};
  RecordList<tutorials::TutorialEventSubSteps> TutorialEventSubSteps{"TutorialEventSubSteps"};

  bool IsTutorialEventStepValid(TutorialEvent event, int subStep) const;
};

// The base of the elements that are drawn above the tutorial's overlay.
class CanvasTutorialElement : public TutorialElement {
 public:
  Record<TutorialStepPosition> UseElementPosition{"UseElementPosition"};

 protected:
  virtual const char* SortingLayer() const = 0;
  // Runs once, when the element is created or first raised.
  virtual void CollectParts();

  bool IsSortingOverridden() const { return _shouldOverrideCanvasSorting; }
  void Raise(bool catchesTouches);
  void Undo() override;

  void OnCreated() override { CollectOnce(); }

 private:
  template <class T>
  using FormerLayers = std::vector<std::pair<Handle<T>, std::string>>;

  void CollectOnce();

  Setting<bool> _shouldOverrideCanvasSorting{"_shouldOverrideCanvasSorting", true};
  RaisedCanvas _raised;
  FormerLayers<Canvas> _canvases;  // those below the element that have a sorting of their own
  FormerLayers<Renderer> _renderers;
  bool _hasCollected = false;
};

// An object that the player sees and can use. A click on one of its buttons moves the tutorial on.
class VisibleTutorialElement final : public CanvasTutorialElement, public IProgressableTutorialElement {
 public:
  int OrderOfExecutions() const override { return 1; }
  void ResetCallback() override { ProgressEvent.Clear(); }

 private:
  const char* SortingLayer() const override;
  void CollectParts() override;
  void Apply() override;
  void Undo() override;
  void OnClicked() { ProgressEvent(); }

  std::vector<Handle<Button>> _buttons;
};

// An object that the player only sees.
class VisibleNotInteractableTutorialElement final : public CanvasTutorialElement {
  const char* SortingLayer() const override;
  void CollectParts() override;
  void Apply() override;
  void Undo() override;

  std::vector<Handle<GraphicRaycaster>> _raycasters;
  std::vector<Handle<GraphicRaycaster>> _disabled;
};

}  // namespace qs::tutorials
