/*
 * Runs the open state of the quick panel. Opening resets the idle clock, readies the buttons and
 * then raises UpdatePanel; the update closes the panel again after an outside touch or too long a
 * pause.
 */
#include "client/features/charms/in_game/ui/charms_in_game_panel_view.h"

#include <algorithm>

#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit_test.h"

namespace qs::charms {

void CharmsInGamePanelView::Initialize() {
  CharmsPanelView::Initialize();
  ActivationView->ActivateCharmButtonEnabled->Clicked += {this, &CharmsInGamePanelView::ClosePanel};
  ActivationView->DeactivateCharmButton->Clicked += {this, &CharmsInGamePanelView::OnDeactivateClicked};
}

void CharmsInGamePanelView::OpenPanel() {
  _isOpen = true;
  _secondsSinceTouch = 0;
  Engine::Current().Get<InputSystem>().IgnoreSecondTap();
  // Comes before UpdatePanel, since the buttons ignore changes until they have left their closing
  // state.
  ActivationView->PrepareToOpen();
  UpdatePanel();
}

bool CharmsInGamePanelView::TryClose() {
  // Read before closing, which clears it.
  const bool wasOpen = _isOpen;
  ClosePanel();
  return wasOpen;
}

void CharmsInGamePanelView::ClosePanel() {
  if (!_isOpen) return;
  // Cleared before the calls below, so a listener that closes the panel again returns at once.
  _isOpen = false;
  InfoView->ParentIsClosed();
  PanelClosed();
}

void CharmsInGamePanelView::HoldOpen(bool isHeldOpen) {
  _isHeldOpen = isHeldOpen;
  if (!isHeldOpen) ClosePanel();
}

void CharmsInGamePanelView::OnDeactivateClicked() {
  ClosePanel();
  ToolTips->Reset();
}

void CharmsInGamePanelView::OnUpdate(float seconds) {
  if (!_isOpen || _isHeldOpen) return;
  _secondsSinceTouch += seconds;
  const auto& input = Engine::Current().Get<InputSystem>();
  // A touch on the panel at second 9 moves the time limit to second 19.
  if (input.PrimaryPressed()) _secondsSinceTouch = 0;
  const bool isTouchedOutside = input.PrimaryPressed() && !IsOnPanel(input.PrimaryPosition());
  if (isTouchedOutside || _secondsSinceTouch > TimeToClosePanel) ClosePanel();
}

bool CharmsInGamePanelView::IsOnPanel(Vector2 screenPoint) const {
  const Camera* camera = CameraOf(Owner());
  return std::ranges::any_of(PanelAreas, [&](const Handle<RectTransform>& area) {
    // Hidden areas don't count, so a touch at their place is outside.
    return area->Owner().IsActiveInHierarchy() && IsInside(*area, screenPoint, camera);
  });
}

}  // namespace qs::charms
