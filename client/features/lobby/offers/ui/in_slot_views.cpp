/*
 * Builds and removes the offer buttons through their base classes and reports each step to the
 * slot's panel. A creation is reported after the base class has run, because the report passes on
 * the new button; a removal is reported before the base class acts.
 */
#include "client/features/lobby/offers/ui/in_slot_views.h"

#include "engine/scene/game_object.h"

namespace qs::lobby {

void DealButtonInSlotView::Hide() {
  CrmButtonDisposed();
  DealButtonView::Hide();
}

DealButtonVariant& DealButtonInSlotView::InstantiateDealButton(const DealButtonVariant& original) {
  DealButtonVariant& variant = DealButtonView::InstantiateDealButton(original);
  CrmButtonCreated(variant.DealButton.Get());
  return variant;
}

bool CrmDirectOfferButtonInSlotView::CreateDirectOfferButton(api::crm::CrmUiElementType uiElementType) {
  CrmDirectOfferButtonView::CreateDirectOfferButton(uiElementType);
  // Without a button there is nothing to report.
  if (Button* button = CurrentButton()) CrmButtonCreated(button);
  return true;
}

void CrmDirectOfferButtonInSlotView::CloseDirectOfferCrm() {
  CrmButtonDisposed();
  CrmDirectOfferButtonView::CloseDirectOfferCrm();
}

bool CrmDirectOfferButtonInPortraitSlotButtonView::CreateDirectOfferButton(api::crm::CrmUiElementType uiElementType) {
  const bool isCreated = CrmDirectOfferButtonInSlotView::CreateDirectOfferButton(uiElementType);
  // A new button starts uncovered, until OrientationChanged reports landscape.
  LoadingPanel->SetActive(false);
  return isCreated;
}

void CrmDirectOfferButtonInPortraitSlotButtonView::OrientationChanged(bool isPortrait) {
  LoadingPanel->SetActive(!isPortrait);
}

}  // namespace qs::lobby
