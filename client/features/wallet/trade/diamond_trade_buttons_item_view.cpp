/*
 * Fills a pair of buttons from a view model: one to spend diamonds, one for a player who has too
 * few. The three public set-ups end in SetupView, which replaces the listeners and writes the cost
 * on the button that applies. A click is passed on through the view's own events, together with
 * the action type or location stored by the last full set-up.
 */
#include "client/features/wallet/trade/diamond_trade_buttons_item_view.h"

#include "client/core/utils/currency_format_util.h"

namespace qs::wallet {

void DiamondTradeButtonsItemView::SetUpAnimatedView(const DiamondTradeButtonsViewModel& model) {
  _actionType = model.TradeActionType;
  _actionLocation = model.ActionLocation;
  SetupView(model.UserIsAbleToPerformTradeAction, utils::CurrencyFormatUtil::Format(model.DiamondCost, false));
}

void DiamondTradeButtonsItemView::SetupStaticView(const DiamondTradeButtonsViewModel& model) {
  ShowButton(model.UserIsAbleToPerformTradeAction);
  SetUpAnimatedView(model);
}

void DiamondTradeButtonsItemView::SetupStaticView(const BasicDiamondTradeViewModel& model) {
  ShowButton(model.UserIsAbleToPerformTradeAction);
  // The cost appears as plain digits here, while the full view model's cost goes through the
  // currency formatter.
  SetupView(model.UserIsAbleToPerformTradeAction, std::to_string(model.DiamondCost));
}

void DiamondTradeButtonsItemView::SetupView(bool hasEnough, const std::string& cost) {
  Tooltip->Owner().SetActive(!hasEnough);
  // Old listeners must go before new ones are added. Otherwise a view set up twice would answer
  // one click twice, and the button that no longer applies would still react.
  Dispose();
  if (hasEnough) {
    UnlockCost->SetText(cost);
    UnlockButton->Clicked += {this, [this] { ShowDiamondConfirmationPopup(_actionType); }};
  } else {
    NotEnoughCost->SetText(cost);
    NotEnoughButton->Clicked += {this, [this] { Tooltip->ShowToolTip(); }};
    Tooltip->GetMoreClicked += {this, [this] { GetMoreClicked(_actionLocation); }};
  }
}

void DiamondTradeButtonsItemView::ShowButton(bool hasEnough) {
  UnlockButton->Owner().SetActive(hasEnough);
  NotEnoughButton->Owner().SetActive(!hasEnough);
}

void DiamondTradeButtonsItemView::ToogleInteractable(bool isInteractable) {
  UnlockButton->Interactable = isInteractable;
  NotEnoughButton->Interactable = isInteractable;
}

void DiamondTradeButtonsItemView::Dispose() {
  UnlockButton->Clicked.Clear();
  NotEnoughButton->Clicked.Clear();
  Tooltip->GetMoreClicked.Clear();
}

void DiamondTradeButtonsItemView::OnDisabled() {
  if (Tooltip) Tooltip->Owner().SetActive(false);
}

}  // namespace qs::wallet
