/*
 * Decides, when the menu loses the selection, whether the player touched outside it. An outside
 * touch raises ClickedOutside; a touch on the menu starts a routine that selects the menu again,
 * so that the next deselection is noticed too.
 */
#include "client/gui/widgets/outside_touch_detector.h"

#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/scene/game_object.h"
#include "engine/ui/hit_test.h"

template class qs::KnownComponent<qs::widgets::OutsideTouchDetector>;

namespace qs::widgets {

void OutsideTouchDetector::SetEnabled(bool enabled) {
  _isEnabled = enabled;
  // Unsubscribing first keeps repeated calls with true from adding the handler twice.
  Menu->OnViewDeselected -= {this, &OutsideTouchDetector::OnViewDeselected};
  if (enabled) Menu->OnViewDeselected += {this, &OutsideTouchDetector::OnViewDeselected};
}

void OutsideTouchDetector::SetAsSelected() {
  if (_isEnabled) Menu->SetAsSelectedSceneObject();
}

// A button on the menu takes the selection, too, but its click needs the menu.
void OutsideTouchDetector::OnViewDeselected() {
  if (!IsMenuTouched()) return ClickedOutside();
  StartRoutine(SelectAgain());
}

bool OutsideTouchDetector::IsMenuTouched() const {
  const auto& input = Engine::Current().Get<InputSystem>();
  // A deselection without a press counts as outside.
  if (!input.PrimaryPressed()) return false;
  // Climbs from the touched object to the root; meeting the menu's object means the touch was
  // inside.
  const GameObject* touched = FindUnderPointer(Engine::Current().GetScene(), input.PrimaryPosition()).Object;
  while (touched && touched != &Menu->Owner()) touched = touched->Parent();
  return touched != nullptr;
}

Routine OutsideTouchDetector::SelectAgain() {
  // Waits until all fingers are lifted. If the detector is disabled meanwhile, SetAsSelected does
  // nothing.
  co_yield Wait::While([] { return !Engine::Current().Get<InputSystem>().GetTouches().empty(); });
  SetAsSelected();
}

}  // namespace qs::widgets
