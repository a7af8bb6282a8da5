/*
 * Joins a lobby button to the wheel popup through a view and its presenter. The view holds no
 * rules: it passes a click on as ClaimClicked and turns a bool into the animator's Active
 * parameter. The presenter decides from the two models whether the button shows, and it checks the
 * bonus again on a click before it opens the wheel.
 */
#pragma once

#include "base/container.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/sub_view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::offers {

class IEngagementExtensionModel;
class IOutOfCoinsModel;

// The lobby's button to the prize wheel. Its animator keeps it out of reach until there is a bonus to collect.
class FreeSpinLobbyBottomBarView final : public views::SubView {
 public:
  static constexpr AnimatorHash ActiveProperty = "Active";

  Event<> ClaimClicked;

  Ref<Button> ClaimButton{"_claimButton"};
  Ref<Animator> LobbyButtonAnimator{"_lobbyButtonAnimator"};

  void Initialize() override { ClaimButton->Clicked += {this, &FreeSpinLobbyBottomBarView::OnClaimClicked}; }

  void OnFreeSpinTokenUpdated(bool isReadyToClaim) { LobbyButtonAnimator->SetBool(ActiveProperty, isReadyToClaim); }
  void Hide() { Owner().SetActive(false); }

 private:
  void OnClaimClicked() { ClaimClicked(); }
};

class FreeSpinLobbyBottomBarPresenter final : public views::BasePresenter<FreeSpinLobbyBottomBarView> {
 public:
  void Initialize() override;

 private:
  void OpenWheel();
  // Active needs a ready bonus and no free spin token, so a player who still holds a token isn't
  // offered the wheel.
  void Refresh();

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  IEngagementExtensionModel& _engagement = Inject<IEngagementExtensionModel>();
  IOutOfCoinsModel& _outOfCoins = Inject<IOutOfCoinsModel>();
};

}  // namespace qs::offers
