#include "client/features/daily_spin/respin/ui/daily_respin_confirmation_presenter.h"

#include <utility>

#include "api/bonuses/records.h"
#include "base/log/log.h"
#include "base/scope_guard.h"
#include "client/core/errors/error.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/bonuses/bonus_type.h"
#include "client/features/daily_spin/daily_supreme_spin_analytics_model.h"
#include "client/features/daily_spin/impl/bonus_reading.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/features/wallet/trade/diamond_trade_analytics_model.h"
#include "client/features/wallet/trade/trade_diamond_command.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::daily_spin {

using api::bonuses::ISpinWheelBonus;
using wallet::CurrencyType;

void DailyRespinConfirmationPresenter::Initialize() {
  View().ShowDiamondConfirmationPopup += {this, &DailyRespinConfirmationPresenter::OnBuyClicked};
  View().GetMoreClicked += {this, &DailyRespinConfirmationPresenter::OnGetMoreClicked};
  _respin.RespinUpdate += {this, &DailyRespinConfirmationPresenter::OnRespinUpdate};
  _bonuses.BonusDataUpdated += {this, &DailyRespinConfirmationPresenter::OnBonusDataUpdated};
  UpdateView();
}

void DailyRespinConfirmationPresenter::OnRespinUpdate(DailyRespinState state) {
  _currentState = state;
  UpdateView();
}

// When the next free spin is due, the offer would cover the button for it.
void DailyRespinConfirmationPresenter::OnBonusDataUpdated() {
  if (!_respin.IsRespinAvailable()) UpdateView();
}

void DailyRespinConfirmationPresenter::UpdateView() {
  const std::int64_t cost = _respin.RespinCost();
  View().Configure(_currentState, _respin.IsRespinAvailable(), cost, _diamonds.ServerBalance().Value() >= cost);
}

void DailyRespinConfirmationPresenter::OnGetMoreClicked(const std::string& actionName) {
  _tradeAnalytics.LogGetMoreClicked(actionName);
  _shop.OpenInTabWithHistory(shop::ShopTab::Diamonds, true);
}

void DailyRespinConfirmationPresenter::OnBuyClicked(wallet::DiamondTradeActionType, bool needsToWaitForCollection) {
  if (_isBuying) return;
  // The offer still shows when its countdown ends, but then the next spin is free.
  if (!_respin.IsRespinAvailable()) return UpdateView();
  Spawn(Buy(needsToWaitForCollection));
}

Task<> DailyRespinConfirmationPresenter::Buy(bool needsToWaitForCollection) {
  _isBuying = true;
  bool isBought = false;
  const ScopeGuard finish([&] {
    _isBuying = false;
    if (!isBought && !HasPlayerLeft()) View().SetRespinButtonAvailable();
  });
  const std::int64_t price = _respin.RespinCost();
  if (!co_await wallet::IsTradeConfirmed(_confirmTrade, price, Token())) co_return;
  if (HasPlayerLeft() || View().IsCollecting()) co_return;
  // The free spin can become due while the player reads the question, and a refresh can change the price.
  if (!_respin.IsRespinAvailable() || _respin.RespinCost() != price) co_return UpdateView();

  // From here on only a restart cancels the purchase: the backend takes the diamonds and credits the coins at once.
  // After a restart another account may be signed in, which must not notice it.
  View().StartCollectRespinBonus();
  std::shared_ptr<ISpinWheelBonus> bonus;
  std::exception_ptr failure;
  try {
    bonus = co_await Collect(price);
  } catch (...) {
    failure = std::current_exception();
  }
  if (failure) {
    if (!IsCancellation(failure)) ShowBonusCollectError(failure);
    co_return;
  }
  Multipliers multipliers = co_await FetchMultipliers();
  if (HasPlayerLeft()) {
    // No wheel can turn for this respin any more, so count its coins now.
    _wallets.SynchroniseDisplayBalance({CurrencyType::Diamonds, CurrencyType::Coins});
    co_return;
  }

  isBought = true;
  // Ends the loading even if a listener of the respin fails, so that the player can leave.
  const ScopeGuard endLoading([this] { View().EndCollectRespinBonus(true); });
  _respin.RespinUnblocked(
      bonus->UnlockCurrency,
      std::make_shared<RespinData>(RespinData{
          .RespinPrizes = bonus->PrizesArray, .Multipliers = multipliers, .SelectedIndex = bonus->SelectedPrizeIndex}),
      needsToWaitForCollection);
  _diamonds.SynchronizeDisplayBalance();
  _wheel.SetMultipliers(std::move(multipliers));
  View().TriggerRespinConfirmed();
}

Task<std::shared_ptr<ISpinWheelBonus>> DailyRespinConfirmationPresenter::Collect(std::int64_t price) {
  if (!_bonuses.IsUpToDate()) {
    co_await _bonuses.RefreshBonuses();
    if (_respin.RespinCost() != price) throw InvalidOperationException("The respin has another price now");
  }
  const auto response = co_await _bonuses.CollectBonus<ISpinWheelBonus>(bonuses::BonusSubTypes::DefaultBonusSubType);
  _analytics.LogDailySpinCollected(true);
  auto bonus = FindCollected<ISpinWheelBonus>(response);
  if (!bonus) throw Exception("Server Response did not return Spin Wheel Bonus");
  co_return bonus;
}

// The respin is paid, so it goes on without the supreme wheel if the multipliers cannot be fetched.
Task<Multipliers> DailyRespinConfirmationPresenter::FetchMultipliers() {
  try {
    const auto status = co_await _bonuses.RefreshBonuses();
    if (status && status->PremiumWheel) co_return status->PremiumWheel->Multipliers.value_or(Multipliers());
  } catch (...) {
    if (IsCancellation(std::current_exception())) throw;
    Log::Warn(this, "The respin has no multipliers: {0}", std::current_exception());
  }
  co_return Multipliers();
}

void DailyRespinConfirmationPresenter::ShowBonusCollectError(std::exception_ptr failure) {
  _analytics.LogDailySpinCollectFail(true);
  _diamonds.SynchronizeDisplayBalance();  // an unusable response can still have cost diamonds
  _errors.Report(errors::Error::InvalidBonus().CloneWithException(std::move(failure)));
  if (!HasPlayerLeft()) View().EndCollectRespinBonus(false);
}

}  // namespace qs::daily_spin
