/*
 * Shows either the main panel or a waiting panel, never both. A click switches to waiting and then
 * raises ClaimButtonClicked for the presenter; nothing here switches back, so a popup serves one
 * claim.
 */
#pragma once

#include "api/bonuses/forward.h"
#include "client/gui/views/root_view.h"
#include "engine/scene/game_object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::bonuses {

// A popup with one button, which claims a bonus.
template <class TBonus>
class BaseClaimBonusPopupView : public views::RootView {
 public:
  using Bonus = TBonus;

  Event<> ClaimButtonClicked;

  Ref<Text> RewardAmountText{"RewardAmountText"};
  Ref<Button> ClaimButton{"ClaimButton"};
  Ref<GameObject> WaitForServerResponsePanel{"WaitForServerResponsePanel"};
  Ref<GameObject> MainPanel{"MainPanel"};

  void Initialize() override {
    ClaimButton->Clicked += {this, &BaseClaimBonusPopupView::OnClaimClicked};
    SetIsWaiting(false);
  }
  virtual void Configure(TBonus&) {}

 private:
  void OnClaimClicked() {
    // Disabled before the event is raised, so that another click cannot start a second collection.
    ClaimButton->Interactable = false;
    SetIsWaiting(true);
    ClaimButtonClicked();
  }
  void SetIsWaiting(bool isWaiting) {
    WaitForServerResponsePanel->SetActive(isWaiting);
    MainPanel->SetActive(!isWaiting);
  }
};

}  // namespace qs::bonuses
