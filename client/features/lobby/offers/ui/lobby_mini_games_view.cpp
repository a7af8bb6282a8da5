/*
 * Shows the countdown, the number of plays and the skip buttons, and passes clicks on as the
 * view's own events. The time and the number of plays arrive through separate methods; each stores
 * its value before UpdateContent weighs both.
 */
#include "client/features/lobby/offers/ui/lobby_mini_games_view.h"

namespace qs::lobby {

void LobbyMiniGamesView::Initialize() {
  MiniGameButton->Clicked += {this, [this] { MiniGameButtonClicked(); }};
  DiamondTradeButtons->ShowDiamondConfirmationPopup += {this, &LobbyMiniGamesView::OnTradeClicked};
  DiamondTradeButtons->GetMoreClicked += {this, &LobbyMiniGamesView::OnGetMoreClicked};
}

void LobbyMiniGamesView::UpdateHoldAndSpinTimerDisplay(TimeSpan timeLeft) {
  _timeLeft = timeLeft;
  UpdateContent();
  HoldAndSpinTimerDisplay->SetTime(timeLeft);
}

void LobbyMiniGamesView::UpdateMiniGamesWidget(const LobbyMiniGameViewModel& model) {
  _lastKnownMiniGamesQuantity.Set(model.MiniGamesStackValue);
  UpdateContent();
  AvailableNotification->SetQuantityOfPlays(model.MiniGamesStackValue);
  // Without a valid trade the buttons keep their last content, and the animator learns of it
  // through isHardCurrencyEnabled.
  if (model.IsDiamondTradeValid) DiamondTradeButtons->SetUpAnimatedView(model.DiamondTradeButtonsViewModel);
  MiniGameAnimator->SetBool("isBonusReady", model.MiniGamesStackValue > 0);
  MiniGameAnimator->SetBool("hasEnoughDiamonds", model.DiamondTradeButtonsViewModel.UserIsAbleToPerformTradeAction);
  MiniGameAnimator->SetBool("isHardCurrencyEnabled", model.IsDiamondTradeValid);
}

// The time is exactly zero only without bonus data: a countdown that has ended goes negative.
void LobbyMiniGamesView::UpdateContent() {
  // With no plays, a time of -3 seconds still shows the content and a time of zero hides it.
  if (Content) Content->SetActive(_timeLeft != TimeSpan() || _lastKnownMiniGamesQuantity.Value() > 0);
}

}  // namespace qs::lobby
