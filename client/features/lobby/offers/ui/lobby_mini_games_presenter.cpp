/*
 * Keeps the hold-and-spin panel in step with the bonus, the clock and the diamond balance, and
 * carries out the paid skip of the wait. Time changes update just the countdown; a change of the
 * stack, the bonus data, the price or the diamond balance refreshes the rest of the panel as a
 * whole.
 */
#include "client/features/lobby/offers/ui/lobby_mini_games_presenter.h"

#include "base/promise_bridge.h"
#include "client/core/app/time_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/features/wallet/trade/diamond_trade_analytics_model.h"
#include "client/features/wallet/trade/trade_diamond_command.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/loading_process.h"

namespace qs::lobby {

using wallet::CurrencyType;

void LobbyMiniGamesPresenter::Initialize() {
  _zarnelBonusModel.StackCount().OnChange += {this, &LobbyMiniGamesPresenter::OnStackCountChanged};
  _zarnelBonusModel.BonusData().OnChange += {this, [this](const auto&) { RefreshPanel(); }};  // a new wait has a price
  _timeManager.TimeChanged += {this, &LobbyMiniGamesPresenter::OnTimeChanged};
  _walletsModel.DisplayBalanceChanged += {this, &LobbyMiniGamesPresenter::OnDisplayBalanceChanged};
  _zarnelBonusModel.DiamondSkipCostUpdate += {this, &LobbyMiniGamesPresenter::RefreshPanel};
  // Both halves of the panel are updated again when it becomes active.
  View().EnabledChanged += {this, &LobbyMiniGamesPresenter::Configure};
  View().OpenDiamondShop += {this, &LobbyMiniGamesPresenter::OnOpenDiamondShop};
  View().ShowDiamondConfirmationPopup += {this, &LobbyMiniGamesPresenter::OnSpendDiamonds};
  Configure();
}

void LobbyMiniGamesPresenter::Configure() {
  ShowCountdown();
  RefreshPanel();
}

void LobbyMiniGamesPresenter::ShowCountdown() {
  View().UpdateHoldAndSpinTimerDisplay(_zarnelBonusModel.TimeToNextReward());
}

void LobbyMiniGamesPresenter::RefreshPanel() {
  const std::int64_t price = _zarnelBonusModel.GetUnlockBonusDiamondValue();
  // An exact match is enough: at a price of 50, a balance of 50 can pay and 49 cannot. At a price
  // of 0 this is true even for an empty balance, so the trade is also required to have a price
  // above 0.
  const bool canPay = _walletsModel.DisplayBalance(CurrencyType::Diamonds) >= price;
  View().UpdateMiniGamesWidget({
      .MiniGamesStackValue = _zarnelBonusModel.StackCount().Value(),
      .IsDiamondTradeValid = _zarnelBonusModel.IsDiamondTradeEnabled() && price > 0,
      .DiamondTradeButtonsViewModel = {canPay, price, wallet::DiamondTradeActionType::HoldAndSpin,
                                       wallet::TradingLocations::HoldAndSpin},
  });
}

void LobbyMiniGamesPresenter::OnDisplayBalanceChanged(CurrencyType currency, std::int64_t) {
  if (currency == CurrencyType::Diamonds) RefreshPanel();
}

void LobbyMiniGamesPresenter::OnOpenDiamondShop(std::string location) {
  _diamondTradeAnalyticsModel.LogGetMoreClicked(location);
  _openShopCommands.OpenInTab(shop::ShopTab::Diamonds);
}

Task<> LobbyMiniGamesPresenter::OpenDiamondConfirmationPopupAsync(CancellationToken token) {
  try {
    // The price is read again at this moment, so it may differ from the one the panel last showed.
    const auto answer = ToTask(_tradeDiamondCommand.Execute(_zarnelBonusModel.GetUnlockBonusDiamondValue()), token);
    if (co_await answer != wallet::DiamondTradeStatus::Accepted) co_return;

    // Lasts until the try block is left, by success or by an exception, and so spans the skip and
    // the refresh.
    const views::LoadingProcess loading(_interactionManager, true);
    // Not cancelled with the view: the diamonds are spent either way, and the counter must show that.
    co_await _zarnelBonusModel.SkipBonusCooldownTime();
    // Must come before the refresh, which compares the price with the display balance.
    _walletsModel.SynchroniseDisplayBalance(CurrencyType::Diamonds);
    // The skip outlives a cancelled view, so the token is checked before the view is touched
    // again.
    if (!token.IsCancelled()) RefreshPanel();
  } catch (...) {
    // After a cancellation the exception is dropped without a report, whether or not the
    // cancellation caused it.
    if (token.IsCancelled()) co_return;
    _errorReporter.Report(errors::DiamondCurrencyErrors::BonusReady().CloneWithException(std::current_exception()));
  }
}

}  // namespace qs::lobby
