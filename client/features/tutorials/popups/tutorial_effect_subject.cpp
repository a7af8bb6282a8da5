/*
 * Moves a particle renderer to the tutorial sorting layer and back, and does nothing on an object
 * without such a renderer.
 */
#include "client/features/tutorials/popups/tutorial_effect_subject.h"

#include <utility>

#include "client/gui/views/sorting_layer_names.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::tutorials::TutorialEffectSubject>;

namespace qs::tutorials {

void TutorialEffectSubject::OnCreated() { _renderer = Owner().Get<ParticleRenderer>(); }

void TutorialEffectSubject::Highlight() {
  if (!_renderer) return;
  // A second Highlight without a Reset between must keep the sorting saved first, or Reset would
  // restore the tutorial layer.
  if (!_formerSorting) _formerSorting = _renderer->GetSorting();
  _renderer->SortingLayer = views::SortingLayerNames::TutorialSubject;
  _renderer->SortingOrder = 0;
}

void TutorialEffectSubject::Reset() {
  const auto former = std::exchange(_formerSorting, std::nullopt);
  if (!former || !_renderer) return;
  _renderer->SortingLayer = former->Layer;
  _renderer->SortingOrder = former->Order;
}

}  // namespace qs::tutorials
