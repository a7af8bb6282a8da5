#pragma once

#include "client/features/lobby/offers/crm_in_slot_view.h"
#include "client/features/lobby/offers/ui/crm_direct_offer_button_view.h"
#include "client/features/lobby/offers/ui/deal_button_view.h"

// The offer buttons as they appear in a slot's side panel. Each tells the CrmInSlotView above it about its button.
namespace qs::lobby {

class DealButtonInSlotView final : public DealButtonView, public ICrmInSlotButton {
 public:
  void Hide() override;

 private:
  DealButtonVariant& InstantiateDealButton(const DealButtonVariant& original) override;
};

class CrmDirectOfferButtonInSlotView : public CrmDirectOfferButtonView, public ICrmInSlotButton {
 public:
  // Returns true even if there is no template for the type.
  bool CreateDirectOfferButton(api::crm::CrmUiElementType uiElementType) override;
  void CloseDirectOfferCrm() override;
};

class ICrmInPortraitSlotButton {
 public:
  virtual ~ICrmInPortraitSlotButton() = default;
  virtual void OrientationChanged(bool isPortrait) = 0;
};

class CrmDirectOfferButtonInPortraitSlotButtonView final : public CrmDirectOfferButtonInSlotView,
                                                           public ICrmInPortraitSlotButton {
 public:
  Ref<GameObject> LoadingPanel{"loadingPanel"};  // covers the button while the screen is in landscape

  bool CreateDirectOfferButton(api::crm::CrmUiElementType uiElementType) override;
  void OrientationChanged(bool isPortrait) override;
};

}  // namespace qs::lobby
