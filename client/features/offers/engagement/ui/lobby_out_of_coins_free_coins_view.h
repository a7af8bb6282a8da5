/*
 * Declares the view of the lobby's free-coins button, whose state is set from outside and whose
 * accepted clicks come back as an event. SetButtonInteractable and SetButtonStatus are
 * independent: the first decides whether the button reacts at all, the second what a click leads
 * to.
 */
#pragma once

#include "base/event.h"
#include "client/gui/widgets/simple_tooltip.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"

namespace qs::offers {

// The button that collects the free coins. While other rewards wait, it looks disabled and only says so.
class LobbyOutOfCoinsFreeCoinsView final : public Component {
 public:
  Event<> ClaimClicked;

  Ref<Button> ClaimButton{"_claimButton"};
  Ref<widgets::SimpleTooltip> UncollectedRewardsTooltip{"_uncollectedRewardsTooltip"};
  Setting<Color> EnabledColor{"_enabledButtonColor"};
  Setting<Color> DisabledColor{"_disabledButtonColor"};
  Setting<float> DisabledTextAlpha{"_disabledButtonTextAlpha"};
  RefList<Image> StateDependentImages{"_stateDependantImages"};
  Ref<CanvasGroup> ButtonText{"_claimButtonTextCanvasGroup"};

  // Leaves _isClaimingEnabled as it is. With false the button takes no clicks, so not even the
  // tooltip appears.
  void SetButtonInteractable(bool isInteractable) { ClaimButton->Interactable = isInteractable; }
  void SetButtonStatus(bool isClaimingEnabled);

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnClicked();

  // Starts as false, so a click shows the tooltip until SetButtonStatus(true) has been called.
  bool _isClaimingEnabled = false;
};

}  // namespace qs::offers
