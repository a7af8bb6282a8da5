/*
 * Creates the button whose configured target matches the offer, passes its clicks on as the view's
 * own event and removes it together with the decoration.
 */
#include "client/features/lobby/offers/ui/crm_direct_offer_button_view.h"

#include "engine/scene/game_object.h"

namespace qs::lobby {

bool CrmDirectOfferButtonView::CreateDirectOfferButton(api::crm::CrmUiElementType uiElementType) {
  for (const auto& each : DirectOfferButtonTypes) {
    if (*each->UiTarget != uiElementType) continue;
    // Runs only after a match, so an unsupported type leaves the current button in place.
    RemoveButton();
    _currentOfferButton = &each->Button.Create(&Owner());
    _currentOfferButton->OfferButton->Clicked += {this, [this] { OnOfferButtonClicked(); }};
    if (Decoration) Decoration->SetActive(true);
    return true;
  }
  return false;
}

void CrmDirectOfferButtonView::UpdateTimer(TimeSpan timeLeft) {
  if (_currentOfferButton) _currentOfferButton->UpdateTimer(timeLeft);
}

void CrmDirectOfferButtonView::Dispose() {
  RemoveButton();
  SubView::Dispose();
}

void CrmDirectOfferButtonView::RemoveButton() {
  // The handle is cleared first, so a second removal, for instance from Dispose, does nothing.
  const auto button = std::exchange(_currentOfferButton, nullptr);
  if (!button) return;
  button->OfferButton->Clicked.Clear();
  Destroy(button->Owner());
  if (Decoration) Decoration->SetActive(false);
}

}  // namespace qs::lobby
