/*
 * Implements the elements that show, hide, lock or lay out an object, or report the player's
 * progress. Those that alter a state remember what they found in Apply and take it back out in
 * Undo, so an Undo without an Apply, or a second one, does nothing.
 */
#include "client/features/tutorials/journey_view/tutorial_elements.h"

#include <utility>

#include "engine/scene/game_object.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"

template class qs::KnownComponent<qs::tutorials::ActiveTutorialElement>;
template class qs::KnownComponent<qs::tutorials::DisabledScrollTutorialElement>;
template class qs::KnownComponent<qs::tutorials::HidableTutorialElement>;
template class qs::KnownComponent<qs::tutorials::ProgressableTutorialElement>;
template class qs::KnownComponent<qs::tutorials::TextRebuildTutorialElement>;

namespace qs::tutorials {
namespace {
// The comma expression makes the call run while the constant is initialized, at program start.
const bool kElementStandsIn = (ComponentType::UseStandIn<TutorialElement, ActiveTutorialElement>(), true);
}

void ActiveTutorialElement::Apply() {
  _previousActiveState = Owner().IsActive();
  Owner().SetActive(true);
}

void ActiveTutorialElement::Undo() {
  if (const auto previous = std::exchange(_previousActiveState, std::nullopt)) Owner().SetActive(*previous);
}

void DisabledScrollTutorialElement::Apply() {
  auto* scroll = Owner().Get<ScrollView>();
  // A list that is already disabled is not remembered, so Undo does not enable it.
  if (!scroll || !scroll->IsEnabled()) return;
  scroll->SetEnabled(false);
  _disabled = scroll;
}

void DisabledScrollTutorialElement::Undo() {
  if (const auto scroll = std::exchange(_disabled, nullptr)) scroll->SetEnabled(true);
}

void HidableTutorialElement::Apply() {
  // A second Apply would record the hidden state as the screen's own and leave the object hidden
  // after Undo.
  if (_currentCanvasGroup) return;
  _isShownByItsScreen = Owner().IsActive();
  auto& fader = Owner().Add<CanvasGroup>();
  fader.SetAlpha(0);
  fader.CatchesTouches = false;
  _currentCanvasGroup = &fader;
  Owner().SetActive(false);
}

void HidableTutorialElement::Undo() {
  // The handle is cleared before SetActive, because showing the object calls OnEnabled, which
  // hides it again while the handle is set.
  const auto fader = std::exchange(_currentCanvasGroup, nullptr);
  if (!fader) return;
  Destroy(*fader);
  Owner().SetActive(_isShownByItsScreen);
}

void HidableTutorialElement::OnEnabled() {
  if (!_currentCanvasGroup) return;
  // The screen has shown the object during the sub-step: the wish is kept for Undo, and the object
  // is hidden again.
  _isShownByItsScreen = true;
  Owner().SetActive(false);
}

void ProgressableTutorialElement::Apply() {
  // Set before the event, so that a listener that asks IsActive gets true.
  _isActive = true;
  ElementActivated();
}

void ProgressableTutorialElement::Undo() {
  // Listeners are gone after this, so the journey view has to subscribe again before the element
  // can move the tutorial on.
  ResetCallback();
  _isActive = false;
}

void TextRebuildTutorialElement::Apply() {
  if (Owner().Get<Text>()) MarkForLayout(Owner());
}

}  // namespace qs::tutorials
