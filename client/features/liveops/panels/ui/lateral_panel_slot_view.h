#pragma once

#include "client/features/liveops/panels/ui/lateral_panel_lobby_view.h"
#include "client/features/lobby/offers/crm_in_slot_view.h"
#include "client/features/zarnel/frenzy/frenzy_slot_button_widget.h"

namespace qs::liveops {

// The panel at the side of a slot game, which also holds an offer, the progress pack and the frenzy's button.
class LateralPanelSlotView : public LateralPanelLobbyView {
 public:
  Ref<lobby::CrmInSlotView> CrmInSlot{"CrmInSlotView"};
  Ref<zarnel::FrenzySlotButtonWidget> FrenzyButton{"FrenzySlotButtonWidget"};

  void Initialize() override;

 protected:
  bool IsFullWithoutEvents() const override;
  bool ShouldShowScrollButton() const override;
  virtual void OnHasCrmButtonChanged(bool) {}

  bool IsCrmButtonPresent() const { return CrmInSlot->HasButton.Value(); }
};

}  // namespace qs::liveops
