/*
 * Highlights the element of a tutorial and undoes it again. The buttons are gathered once on
 * creation; Highlight raises the canvas, listens to the buttons and shows the extra objects, and
 * Reset takes all of this back. A request for an inactive element is only remembered in a flag,
 * and OnEnabled carries it out.
 */
#include "client/features/tutorials/tutorial_subject.h"

#include "client/gui/views/sorting_layer_names.h"
#include "engine/scene/game_object.h"
#include "engine/ui/button.h"

template class qs::KnownComponent<qs::tutorials::TutorialSubject>;

namespace qs::tutorials {

void TutorialSubject::OnCreated() {
  for (Button* each : Owner().GetAllInChildren<Button>(Search::All)) _buttons.push_back(each);
}

void TutorialSubject::OnEnabled() {
  if (_isHighlightDeferred) Highlight();
}

void TutorialSubject::Highlight() {
  _isHighlightDeferred = !Owner().IsActiveInHierarchy();
  if (_isHighlightDeferred) return;
  if (IsOverrideCanvasSortingActive && !_raised.IsRaised()) {
    _raised.Raise(Owner(), views::SortingLayerNames::TutorialSubject, /*catchesTouches=*/true);
  }
  for (const auto& each : _buttons) {
    if (each) each->Clicked += {this, &TutorialSubject::OnButtonClicked};
  }
  for (const auto& each : ForceActivateObjects) each->SetActive(true);
}

void TutorialSubject::Reset() {
  ClickCallback.Clear();
  _raised.Restore();
  for (const auto& each : _buttons) {
    if (each) each->Clicked -= {this, &TutorialSubject::OnButtonClicked};
  }
  for (const auto& each : ForceActivateObjects) each->SetActive(false);
  // Drops a pending request too, so that enabling the element later doesn't highlight it.
  _isHighlightDeferred = false;
}

}  // namespace qs::tutorials
