/*
 * Turns a tap into one random pick and a long click into auto-select, which the next tap ends.
 * Listeners do the picking, while two flags hold the state and UpdateState brings the button in
 * line with them.
 */
#include "client/features/jackpot_tower/home/ui/jackpot_tower_auto_select_button_view.h"

#include "engine/scene/game_object.h"

namespace qs::jackpot_tower {

void JackpotTowerAutoSelectButtonView::OnCreated() {
  ClickDetector->OnSingleClick += {this, &JackpotTowerAutoSelectButtonView::OnSingleClick};
  ClickDetector->OnLongClick += {this, &JackpotTowerAutoSelectButtonView::OnLongClick};
}

void JackpotTowerAutoSelectButtonView::StopAutoSelect() {
  _isAutoSelectActive = false;
  UpdateState();
}

void JackpotTowerAutoSelectButtonView::SetButtonInteractable(bool isInteractable) {
  _isInteractable = isInteractable;
  UpdateState();
}

void JackpotTowerAutoSelectButtonView::OnSingleClick() {
  if (!HoldButton->Interactable) return;
  if (_isAutoSelectActive) return StopAutoSelect();
  OnSingleSelect();
}

void JackpotTowerAutoSelectButtonView::OnLongClick() {
  if (!HoldButton->Interactable || _isAutoSelectActive) return;
  _isAutoSelectActive = true;
  UpdateState();
  // Raised last, so listeners already see AutoSelectActive as true.
  OnAutoSelectStart();
}

void JackpotTowerAutoSelectButtonView::UpdateState() {
  AutoSelectText->Owner().SetActive(!_isAutoSelectActive);
  CancelText->Owner().SetActive(_isAutoSelectActive);
  if (auto* picture = HoldButton->Owner().Get<Image>()) {
    picture->SetSprite(_isAutoSelectActive ? CancelSprite : AutoSelectSprite);
  }
  // During auto-select a new value only waits in _isInteractable, and StopAutoSelect applies it.
  // Otherwise a blocked button could not be stopped.
  if (!_isAutoSelectActive) HoldButton->Interactable = _isInteractable;
}

}  // namespace qs::jackpot_tower
