#include "client/features/tutorials/tutorial_subject.h"

#include <utility>

#include "engine/scene/game_object.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"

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
  if (IsOverrideCanvasSortingActive && !_canvas) RaiseAboveOverlay();
  for (const auto& each : _buttons) {
    if (each) each->Clicked += {this, &TutorialSubject::OnButtonClicked};
  }
  for (const auto& each : ForceActivateObjects) each->SetActive(true);
}

void TutorialSubject::Reset() {
  ClickCallback.Clear();
  if (_canvas) RestoreSorting();
  for (const auto& each : _buttons) {
    if (each) each->Clicked -= {this, &TutorialSubject::OnButtonClicked};
  }
  for (const auto& each : ForceActivateObjects) each->SetActive(false);
  _isHighlightDeferred = false;
}

void TutorialSubject::RaiseAboveOverlay() {
  _canvas = Owner().Get<Canvas>();
  if (!_canvas || _canvas == _removedCanvas) {
    _canvas = &Owner().Add<Canvas>();
    _addedRaycaster = &Owner().Add<GraphicRaycaster>();
  }
  _formerSortingLayer = *_canvas->SortingLayer;
  _canvas->OverrideSorting = true;
  _canvas->SortingLayer = TutorialSortingLayer;
}

void TutorialSubject::RestoreSorting() {
  const auto canvas = std::exchange(_canvas, nullptr);
  canvas->SortingLayer = _formerSortingLayer;
  if (const auto raycaster = std::exchange(_addedRaycaster, nullptr)) {
    Destroy(*raycaster);
    Destroy(*canvas);
    _removedCanvas = canvas;
  }
}

}  // namespace qs::tutorials
