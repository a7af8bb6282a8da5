/*
 * Holds what the event's popups share: the link from their hiding animations back to code, the
 * move to a sorting layer, and the guard that starts hiding once.
 */
#include "client/features/minigames/whack_a_mole/ui/event_popup.h"

#include <utility>

#include "engine/graphics/renderer.h"
#include "engine/scene/game_object.h"
#include "engine/ui/canvas.h"

namespace qs::whack_a_mole {
namespace {

// Adds the call that CompleteHiding answers by raising Hidden. A new trigger passed to Hide needs
// an entry here as well.
[[maybe_unused]] const bool kPopupsAreScripted = [] {
  for (const char* each : {"Hide", "HideHammer", "HideItem"}) {
    AnimatorScript::AddCall(AnimatorStimulus::Trigger(each), "HandleHideComplete");
  }
  return true;
}();

}  // namespace

void PutOnSortingLayer(GameObject& object, const std::string& layer) {
  for (Canvas* each : object.GetAllInChildren<Canvas>(Search::All)) each->SortingLayer = layer;
  for (Renderer* each : object.GetAllInChildren<Renderer>(Search::All)) each->SortingLayer = layer;
}

void EventPopup::Hide(AnimatorHash trigger) {
  // exchange returns the old value, so a second call finds true and sets no trigger.
  if (!std::exchange(_isHiding, true)) PopupAnimator->SetTrigger(trigger);
}

void SimplePopupView::OnCreated() {
  CloseButton->Clicked += {this, [this] { _hasAnimation ? Hide() : RaiseHidden(); }};
}

}  // namespace qs::whack_a_mole
