#pragma once

#include "client/gui/views/root_view.h"
#include "engine/ui/button.h"

namespace qs::offers {

// A popup for a player who cannot pay his next spin. One button leads to the shop, the other to coins that he can get
// for free.
class OutOfCoinsWithRewardBaseView : public views::RootView {
 public:
  Event<> ShopClicked;
  Event<> SecondaryActionClicked;
  Event<> CloseClicked;

  Ref<Button> ConfirmShopButton{"_confirmShopButton"};
  Ref<Button> ConfirmLobbyButton{"_confirmLobbyButton"};
  Ref<Button> CloseButton{"_closeButton", Presence::Optional};

  void Initialize() override;

 private:
  void OnConfirmLobbyClicked();
};

// The free spin or the free coins, which the player collects in the lobby.
class OutOfCoinsWithRewardPopupView final : public OutOfCoinsWithRewardBaseView {};

// Coins that wait elsewhere.
class OutOfCoinsPopupWithBonusReady final : public OutOfCoinsWithRewardBaseView {};
class OutOfCoinsPopupWithMilestoneRewards final : public OutOfCoinsWithRewardBaseView {};
class OutOfCoinsPopupWithOrbs final : public OutOfCoinsWithRewardBaseView {};
class OutOfCoinsPopupWithZarnelStrikesRewards final : public OutOfCoinsWithRewardBaseView {};

// No free coins: he can only lower his bet.
class OutOfCoinsPopupWithLowerBet final : public OutOfCoinsWithRewardBaseView {};

}  // namespace qs::offers
