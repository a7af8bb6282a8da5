/*
 * Connects the confirmation popup to the wallet. Buttons, the back button and balance changes all
 * end in CloseWith, which lets the first of them through and ignores the rest.
 */
#include "client/features/wallet/trade/ui/diamond_trade_confirmation_presenter.h"

#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::wallet {

void DiamondTradeConfirmationPresenter::Initialize() {
  View().SetupView(_question.Cost, _diamonds.DisplayBalance().Value());
  View().SetDisclaimerFooter(_question.ShouldShowFooter);
  View().CloseClicked += {this, &DiamondTradeConfirmationPresenter::Cancel};
  View().AcceptTrade += {this, &DiamondTradeConfirmationPresenter::Accept};
  _diamonds.DisplayBalance().OnChange += {this, &DiamondTradeConfirmationPresenter::OnBalanceChanged};
}

void DiamondTradeConfirmationPresenter::OnBackButtonPressed() {
  if (!IgnoreBackButton) Cancel();
}

// The answer may change the balance before it returns. So may something else while the popup closes without an answer.
void DiamondTradeConfirmationPresenter::CloseWith(const Action& answer) {
  // The flag is set before the answer runs. If the answer spends diamonds, the balance change then
  // finds the question answered and doesn't cancel it.
  if (HasPlayerLeft() || std::exchange(_isAnswered, true)) return;
  answer();
  CloseView();
}

void DiamondTradeConfirmationPresenter::OnBalanceChanged(std::int64_t balance) {
  if (_isAnswered) return;
  // With a cost of 50, a balance of 49 cancels, while 50 still pays and just updates the text.
  if (balance < _question.Cost) return Cancel();
  View().SetupView(_question.Cost, balance);
}

void DiamondTradeConfirmationBonusPresenter::Initialize() {
  DiamondTradeConfirmationPresenter::Initialize();
  _bonuses.StackCount().OnChange += {this, &DiamondTradeConfirmationBonusPresenter::OnStackCountChanged};
}

void DiamondTradeConfirmationBonusPresenter::OnStackCountChanged(std::int64_t count) {
  // A count of 0 leaves the question open.
  if (count > 0) CloseWithoutAnswer();
}

}  // namespace qs::wallet
