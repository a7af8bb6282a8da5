/*
 * Shows the price of a diamond trade and wires its buttons. The static setup picks the visible
 * button and then runs the animated setup, which leaves the visibility of both buttons alone. The
 * click handlers read the stored _model at the time of the click, so they use the values of the
 * latest setup.
 */
#include "client/features/wallet/diamond_trade_buttons_item_view.h"

#include "client/core/utils/currency_format_util.h"

namespace qs::wallet {

void DiamondTradeButtonsItemView::SetUpAnimatedView(const DiamondTradeButtonsViewModel& model) {
  _model = model;
  Tooltip->Owner().SetActive(!model.UserIsAbleToPerformTradeAction);
  // Removes the handlers of the previous setup; otherwise, after a second setup, one click would
  // open the popup twice.
  Dispose();

  const std::string cost = utils::CurrencyFormatUtil::Format(model.DiamondCost, false);
  if (model.UserIsAbleToPerformTradeAction) {
    UnlockCost->SetText(cost);
    UnlockButton->Clicked += {this, [this] { ShowDiamondConfirmationPopup(_model.TradeActionType); }};
  } else {
    NotEnoughCost->SetText(cost);
    NotEnoughButton->Clicked += {this, [this] { Tooltip->ShowToolTip(); }};
    Tooltip->GetMoreClicked += {this, [this] { GetMoreClicked(_model.ActionLocation); }};
  }
}

void DiamondTradeButtonsItemView::SetupStaticView(const DiamondTradeButtonsViewModel& model) {
  UnlockButton->Owner().SetActive(model.UserIsAbleToPerformTradeAction);
  NotEnoughButton->Owner().SetActive(!model.UserIsAbleToPerformTradeAction);
  SetUpAnimatedView(model);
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
