/*
 * Lifts highlighted objects above the tutorial's overlay and puts them back afterwards. Raise
 * collects the canvases and renderers below the element with their sorting layers, then moves them
 * to the layer that the subclass names; Undo writes the old layers back. One subclass also listens
 * to the buttons, the other switches raycasters off.
 */
#include "client/features/tutorials/journey_view/canvas_tutorial_element.h"

#include "client/gui/views/sorting_layer_names.h"
#include "engine/graphics/renderer.h"
#include "engine/scene/game_object.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"

template class qs::KnownComponent<qs::tutorials::VisibleTutorialElement>;
template class qs::KnownComponent<qs::tutorials::VisibleNotInteractableTutorialElement>;

namespace qs::tutorials {

bool TutorialStepPosition::IsTutorialEventStepValid(TutorialEvent event, int subStep) const {
  // The first entry for the event decides, so a second entry for the same event has no effect.
  for (const auto& each : TutorialEventSubSteps) {
    if (each->TutorialEvent == event) return each->Lists(subStep);
  }
  return false;
}

void CanvasTutorialElement::CollectOnce() {
  if (!std::exchange(_hasCollected, true)) CollectParts();
}

void CanvasTutorialElement::CollectParts() {
  for (Canvas* each : Owner().GetAllInChildren<Canvas>(Search::All)) {
    // A canvas without a sorting of its own follows its parent and needs no change.
    if (each->OverrideSorting) _canvases.emplace_back(each, *each->SortingLayer);
  }
  for (Renderer* each : Owner().GetAllInChildren<Renderer>()) _renderers.emplace_back(each, *each->SortingLayer);
}

void CanvasTutorialElement::Raise(bool catchesTouches) {
  // Must come before the early return, because subclasses collect their buttons and raycasters
  // here too, and before the element gets a canvas of its own.
  CollectOnce();
  if (!_shouldOverrideCanvasSorting) return;
  _raised.Raise(Owner(), SortingLayer(), catchesTouches);
  const auto raise = [this](const auto& parts) {
    for (const auto& [part, formerLayer] : parts) {
      // A part may have been destroyed since it was collected.
      if (part) part->SortingLayer = SortingLayer();
    }
  };
  raise(_canvases);
  raise(_renderers);
}

void CanvasTutorialElement::Undo() {
  if (!_raised.IsRaised()) return;
  _raised.Restore();
  const auto restore = [](const auto& parts) {
    for (const auto& [part, formerLayer] : parts) {
      if (part) part->SortingLayer = formerLayer;
    }
  };
  restore(_canvases);
  restore(_renderers);
}

const char* VisibleTutorialElement::SortingLayer() const { return views::SortingLayerNames::TutorialSubject; }

void VisibleTutorialElement::CollectParts() {
  CanvasTutorialElement::CollectParts();
  for (Button* each : Owner().GetAllInChildren<Button>(Search::All)) _buttons.push_back(each);
}

void VisibleTutorialElement::Apply() {
  Raise(/*catchesTouches=*/true);
  for (const auto& each : _buttons) {
    if (each) each->Clicked += {this, &VisibleTutorialElement::OnClicked};
  }
}

void VisibleTutorialElement::Undo() {
  CanvasTutorialElement::Undo();
  for (const auto& each : _buttons) {
    if (each) each->Clicked -= {this, &VisibleTutorialElement::OnClicked};
  }
}

const char* VisibleNotInteractableTutorialElement::SortingLayer() const {
  return views::SortingLayerNames::TutorialPopup;
}

void VisibleNotInteractableTutorialElement::CollectParts() {
  CanvasTutorialElement::CollectParts();
  for (auto* each : Owner().GetAllInChildren<GraphicRaycaster>(Search::All)) _raycasters.push_back(each);
}

void VisibleNotInteractableTutorialElement::Apply() {
  Raise(/*catchesTouches=*/false);
  // Without the raised sorting the element stays below the overlay, so its raycasters are left
  // alone.
  if (!IsSortingOverridden()) return;
  for (const auto& each : _raycasters) {
    // Skips raycasters that are already off, so that Undo does not switch them on.
    if (!each || !each->IsEnabled()) continue;
    each->SetEnabled(false);
    _disabled.push_back(each);
  }
}

void VisibleNotInteractableTutorialElement::Undo() {
  CanvasTutorialElement::Undo();
  // Emptying the list first makes a second Undo harmless.
  for (const auto& each : std::exchange(_disabled, {})) {
    if (each) each->SetEnabled(true);
  }
}

}  // namespace qs::tutorials
