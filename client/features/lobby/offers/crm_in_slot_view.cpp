/*
 * Tracks the offer button that child views create and dispose of, and applies the panel's state to
 * it. Initialize() must run before a child announces its button, or the event is missed.
 */
#include "client/features/lobby/offers/crm_in_slot_view.h"

#include "engine/scene/game_object.h"

namespace qs::lobby {

void CrmInSlotView::Initialize() {
  for (ICrmInSlotButton* each : Owner().GetAllInChildren<ICrmInSlotButton>()) {
    each->CrmButtonCreated += {this, &CrmInSlotView::TakeButton};
    each->CrmButtonDisposed += {this, &CrmInSlotView::DropButton};
  }
}

void CrmInSlotView::TakeButton(Button* button) {
  _crmButton = button;
  HasButton.Set(true);
  // A button created while the panel is folded starts hidden.
  if (_isCollapsed) button->Owner().SetActive(false);
}

void CrmInSlotView::DropButton() {
  _crmButton = nullptr;
  HasButton.Set(false);
}

void CrmInSlotView::SetChildrenActive(bool isActive) {
  // Iterates over a copy, because activating a child can run code that changes the list.
  for (const auto& child : std::vector(Owner().Children())) child->SetActive(isActive);
  Owner().MoveToEnd();  // the last sibling is drawn on top
}

void CrmInSlotView::SetInteractable(bool isInteractable) {
  if (_crmButton) _crmButton->Interactable = isInteractable;
}

void CrmInSlotView::SetCollapsed(bool isCollapsed) {
  _isCollapsed = isCollapsed;
  if (_crmButton) _crmButton->Owner().SetActive(!isCollapsed);
}

}  // namespace qs::lobby
