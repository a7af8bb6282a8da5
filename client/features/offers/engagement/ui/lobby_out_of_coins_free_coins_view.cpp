/*
 * Turns a click on the free-coins button either into ClaimClicked or into a tooltip, depending on
 * the flag that SetButtonStatus last set. The disabled state is a matter of looks and of that
 * flag, so the button goes on taking clicks in it.
 */
#include "client/features/offers/engagement/ui/lobby_out_of_coins_free_coins_view.h"

#include "engine/scene/game_object.h"

namespace qs::offers {

void LobbyOutOfCoinsFreeCoinsView::OnCreated() {
  ClaimButton->Clicked += {this, &LobbyOutOfCoinsFreeCoinsView::OnClicked};
}

void LobbyOutOfCoinsFreeCoinsView::OnEnabled() { UncollectedRewardsTooltip->Owner().SetActive(true); }

void LobbyOutOfCoinsFreeCoinsView::OnDisabled() {
  if (UncollectedRewardsTooltip) UncollectedRewardsTooltip->Owner().SetActive(false);
}

void LobbyOutOfCoinsFreeCoinsView::SetButtonStatus(bool isClaimingEnabled) {
  _isClaimingEnabled = isClaimingEnabled;
  // Enabled text has alpha 1. Disabled text takes its alpha from the setting, so 0.5 there would
  // show it half transparent.
  ButtonText->SetAlpha(isClaimingEnabled ? 1 : *DisabledTextAlpha);
  for (const auto& each : StateDependentImages) each->SetColor(isClaimingEnabled ? EnabledColor : DisabledColor);
}

void LobbyOutOfCoinsFreeCoinsView::OnClicked() {
  if (_isClaimingEnabled) {
    ClaimClicked();
  } else {
    UncollectedRewardsTooltip->ShowToolTip();
  }
}

}  // namespace qs::offers
