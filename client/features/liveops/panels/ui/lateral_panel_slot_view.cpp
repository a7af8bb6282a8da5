/*
 * Adapts the lobby panel's rules to slot games, where an offer or the frenzy button can also take
 * a place beside the events.
 */
#include "client/features/liveops/panels/ui/lateral_panel_slot_view.h"

template class qs::KnownComponent<qs::liveops::LateralPanelSlotView>;

namespace qs::liveops {

void LateralPanelSlotView::Initialize() {
  LateralPanelLobbyView::Initialize();
  CrmInSlot->HasButton.OnChange += {this, [this](bool hasButton) { OnHasCrmButtonChanged(hasButton); }};
}

bool LateralPanelSlotView::IsFullWithoutEvents() const {
  return LateralPanelLobbyView::IsFullWithoutEvents() && IsCrmButtonPresent() && FrenzyButton->IsSlotButtonActive();
}

bool LateralPanelSlotView::ShouldShowScrollButton() const {
  // Repeats the base's size test instead of calling the base, which would insist on the token.
  return Events->EventViews().size() == LiveOpsEventsView::kMaximumEvents &&
         (Config().IsOutOfCoinsTokenAvailable || IsCrmButtonPresent() || FrenzyButton->IsSlotButtonActive());
}

}  // namespace qs::liveops
