/*
 * Wraps a button whose visibility and availability are set separately: a visible button may still
 * be disabled. It starts hidden, so nothing appears until Show is called.
 */
#pragma once

#include "client/gui/views/sub_view.h"
#include "engine/ui/button.h"

namespace qs::rewards {

// A button for a free orb in exchange for watching an ad.
class UncollectedRewardsDisplayAdsView final : public views::SubView {
 public:
  Event<> AdButtonPressed;

  Ref<Button> FreeOrbButton{"_freeOrbButton"};
  RefList<GameObject> ActiveElements{"_activeElements"};
  RefList<GameObject> InactiveElements{"_inactiveElements"};

  void Initialize() override {
    FreeOrbButton->Clicked += {this, [this] { AdButtonPressed(); }};
    Hide();
  }

  void Show() { FreeOrbButton->Owner().SetActive(true); }
  void Hide() { FreeOrbButton->Owner().SetActive(false); }
  // Switches the two groups in opposite directions, so that elements of only one group are active
  // after a call.
  void SetIsAvailable(bool isAvailable) {
    FreeOrbButton->Interactable = isAvailable;
    for (const auto& each : ActiveElements) each->SetActive(isAvailable);
    for (const auto& each : InactiveElements) each->SetActive(!isAvailable);
  }
};

}  // namespace qs::rewards
