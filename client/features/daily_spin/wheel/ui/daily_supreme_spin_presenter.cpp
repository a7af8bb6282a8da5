#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_presenter.h"

#include <utility>

#include "api/shared/records.h"
#include "base/parse_number.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/interaction.h"
#include "client/features/daily_spin/daily_spin_tutorials.h"
#include "client/features/daily_spin/daily_supreme_spin_analytics_model.h"
#include "client/features/daily_spin/daily_supreme_spin_collected_reward.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"
#include "client/features/daily_spin/daily_supreme_spin_store_model.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/store/transaction_result.h"
#include "client/features/wallet/balance_math.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::daily_spin {

using errors::Error;
using errors::ErrorSeverity;
using errors::PaymentError;
using views::ViewDefinitions;

namespace {

constexpr int kUnknownMultiplier = -1;

// Nullopt if the first award is not an amount of coins.
std::optional<std::int64_t> BoughtCoins(const store::TransactionResult& result) {
  if (result.Awards.empty() || result.Awards.front()->Type != api::shared::AwardType::Coins) return std::nullopt;
  const auto& award = result.Awards.front();
  const bool hasAmount = dynamic_cast<const api::shared::TypedAward<api::shared::LongValue>*>(award.get()) != nullptr;
  return hasAmount ? std::optional(rewards::AwardExtensions::GetAmount(award)) : std::nullopt;
}

}  // namespace

void DailySupremeSpinPresenter::Initialize() {
  IgnoreBackButton = true;
  // The last visit may have ended before the wheel turned for a respin that was bought. The backend has paid its coins,
  // so forget the respin; otherwise the next free spin would count as that respin and never land.
  if (_respin.IsRespinReady()) _respin.ShowRespinMultipliersIfEnabled(false);

  View().CloseClicked += {this, &DailySupremeSpinPresenter::CloseView};
  View().SpinStart += {this, &DailySupremeSpinPresenter::OnSpinStarted};
  View().SpinEnd += {this, &DailySupremeSpinPresenter::OnSpinEnded};
  View().SupremeSpinEnd += {this, &DailySupremeSpinPresenter::OnSupremeSpinNotPurchased};
  View().PurchaseStart += {this, &DailySupremeSpinPresenter::OnPurchaseStart};
  View().InfoClicked += {this, &DailySupremeSpinPresenter::ShowFeatureInfo};
  View().SupremeSpinDisplayed += {this, &DailySupremeSpinPresenter::OnSupremeSpinDisplayed};
  _model.DailySpinAvailableUpdated += {this, &DailySupremeSpinPresenter::OnFeatureAvailabilityUpdated};
  _store.PurchaseSuccess += {this, &DailySupremeSpinPresenter::OnPurchaseSuccess};
  _store.PurchasedFailed += {this, &DailySupremeSpinPresenter::OnPurchaseFail};
  _respin.RespinUpdate += {this, &DailySupremeSpinPresenter::OnRespinUpdated};
  _tiers.CurrentTier().AddListenerAndCallIt({this, &DailySupremeSpinPresenter::OnCurrentTierChanged});

  _model.UpdateViewNeedsToShown(true);
  View().Configure(_model.IsInCooldownPeriod());
  _tutorial.ShowDailyTutorialIfIsFirstTime();
  _interactions.StartRecording(monitoring::Interaction::DailySupremeSpin);
}

void DailySupremeSpinPresenter::Dispose() {
  _respinCoins.reset();
  CountUncollectedCoins();
  _interactions.StopRecording();
}

// The player has left, so he can no longer collect them.
void DailySupremeSpinPresenter::CountUncollectedCoins() {
  const auto& reward = _model.CollectedReward();
  if (!reward || reward->State() != CollectedState::None) return;
  reward->Withheld.reset();
  _coins.SynchronizeDisplayBalance();
}

void DailySupremeSpinPresenter::CloseView() {
  if (_isPurchaseInProgress) {
    _errorReporter.ReportNewRelicHandledException(Error(ViewClosedErrorMessage, ViewClosedErrorTitle),
                                                  ErrorSeverity::Silent);
  }
  _tutorial.ResetTutorialConfiguration();
  BaseClosablePresenter::CloseView();
}

void DailySupremeSpinPresenter::OnCurrentTierChanged(std::shared_ptr<rewards::RewardTier>) {
  View().SetTierBonusConfiguration(_extraTiers.IsFeatureEnabled());
}

void DailySupremeSpinPresenter::OnFeatureAvailabilityUpdated(bool isAvailable) {
  isAvailable ? View().Configure(_model.IsInCooldownPeriod()) : CloseView();
}

void DailySupremeSpinPresenter::ShowFeatureInfo() {
  if (_isSpinInProgress) return;
  const auto& info = _extraTiers.IsFeatureEnabled() ? ViewDefinitions::DailySupremeSpinTutorialSpinTier
                                                    : ViewDefinitions::DailySupremeSpinTutorialSpin;
  _viewManager.OpenView(info, {.Payload = views::Payload(tutorials::JourneysTutorialViewModel())});
}

void DailySupremeSpinPresenter::OnSpinStarted(bool isSupremeSpin) {
  _isSpinInProgress = true;
  const bool isRespin = _respin.IsRespinReady();
  if (isSupremeSpin) {
    if (!isRespin) {
      _analytics.LogSupremeSpinOnSpinClicked(_multiplierSupremeValue.value_or(""), _coins.ServerBalance().Value());
    }
    _model.CollectedReward()->IsSupremeSpin = true;
  } else if (!isRespin) {  // the wheel lands a respin by itself
    _analytics.LogDailySpinWheelSpin();
    Spawn(CollectBonuses(Token()));
  }
}

Task<> DailySupremeSpinPresenter::CollectBonuses(CancellationToken closed) {
  try {
    const int segment =
        co_await _model.CollectDailySpin({this, &DailySupremeSpinPresenter::OnSpinRewardCollectionShown});
    if (closed.IsCancelled()) co_return CountUncollectedCoins();
    View().SpinToReward(segment);
    _analytics.LogDailySpinCollected(false);
  } catch (...) {
    _coins.SynchronizeDisplayBalance();  // an unusable response can still have credited coins
    if (closed.IsCancelled()) co_return;
    _analytics.LogDailySpinCollectFail(false);
    _errorReporter.Report(Error::InvalidBonus().CloneWithException(std::current_exception()));
    CloseView();
  }
}

void DailySupremeSpinPresenter::OnSpinEnded(bool isSupremeSpin) {
  _isSpinInProgress = false;
  if (isSupremeSpin) return ShowCollectPopupWithCloseButton();
  const bool isOnOffer = _respin.IsRespinReady() ? FinishRespin() : _model.IsMultiplierPurchaseAvailable();
  if (!isOnOffer) return ShowCollectPopupWithCloseButton();
  _analytics.LogSupremeSpinPopupTriggered();
  const auto& reward = _model.CollectedReward();
  View().SetSupremeSpinPopup({reward->CoinSpinReward, reward->MaxMultipliedReward});
}

// Returns whether the supreme wheel is on offer. It is not if the backend failed to send the respin's multipliers,
// since none of them could be bought.
bool DailySupremeSpinPresenter::FinishRespin() {
  const auto respin = _respin.RespinData();
  const bool isOnOffer = _model.IsMultiplierPurchaseAvailable() && !respin->Multipliers.empty();
  _respin.ShowRespinMultipliersIfEnabled(isOnOffer);
  if (isOnOffer) _model.PublishOdds();  // they are forgotten when the wheel closes
  auto reward = std::make_shared<DailySupremeSpinCollectedReward>(
      respin->Amount(), respin->MaxAmount(), Action{this, &DailySupremeSpinPresenter::OnSpinRewardCollectionShown});
  reward->Withheld = std::move(_respinCoins);
  _model.SetCollectedReward(std::move(reward));
  return isOnOffer;
}

void DailySupremeSpinPresenter::OnSupremeSpinDisplayed() { _analytics.LogSupremeSpinPopupDisplayed(); }

void DailySupremeSpinPresenter::OnSupremeSpinNotPurchased() {
  _analytics.LogSupremeSpinFinishedNoPurchase();
  _respin.ShowRewardCollection();
  ShowCollectPopupWithCloseButton();
}

void DailySupremeSpinPresenter::OnPurchaseStart() {
  _analytics.LogSupremeSpinPaymentClicked(_store.ItemId());
  _isPurchaseInProgress = true;
  View().ToggleCloseButton(false);
  _store.PurchaseProduct();
}

void DailySupremeSpinPresenter::OnPurchaseSuccess(const store::TransactionResult& result) {
  if (const auto coins = BoughtCoins(result)) {
    _analytics.LogSupremeSpinPaymentFinished(*coins, wallet::Plus(*coins, _coins.DisplayBalance().Value()));
  }
  _isPurchaseInProgress = false;
  const int id = TryParseNumber<int>(result.MultiplierId.value_or("")).value_or(kUnknownMultiplier);
  View().UnlockSupremeWheel(id);
  if (const auto multiplier = TakeMultiplier(id)) {
    _multiplierSupremeValue = std::to_string(*multiplier);
  } else {
    // If the same error shows already, the callback may be dropped.
    ShowCloseButton();
    _errorReporter.Report(Error::GenericError(), {this, &DailySupremeSpinPresenter::CloseView});
  }
}

// Applies the multiplier that was bought to the coins. Returns nullopt if it is not on the wheel.
std::optional<std::int64_t> DailySupremeSpinPresenter::TakeMultiplier(int id) {
  if (_respin.IsRespinReady()) {
    const auto multiplier = _respin.TryGetMultiplierForId(id);
    if (multiplier) _model.CollectedReward()->Multiplier = *multiplier;
    return multiplier;
  }
  return _model.TrySetMultiplier(id) ? std::optional(_model.GetMultiplierValue()) : std::nullopt;
}

void DailySupremeSpinPresenter::OnPurchaseFail(const Error& error) {
  if (error.IsEqual(PaymentError::ResumptionIncomplete())) {
    _errorReporter.Report(error, {this, &DailySupremeSpinPresenter::CloseView});
  } else if (!error.IsEqual(PaymentError::PaymentUserCanceled())) {
    _errorReporter.Report(error);
  }
  _isPurchaseInProgress = false;
  View().ToggleCloseButton(!_respin.IsRespinReady());  // as before the purchase
  View().EnablePurchasePopupButtons();
}

void DailySupremeSpinPresenter::ShowCollectPopupWithCloseButton() {
  _respin.ShowRewardCollection();
  ShowCloseButton();
  _viewManager.OpenView(ViewDefinitions::DailySupremeSpinCollectPopup,
                        {.Payload = views::Payload(_model.CollectedReward())});
}

// The collect popup never reports back if another popup replaces it. Then only this button lets the player leave. A
// purchase or a respin has disabled it.
void DailySupremeSpinPresenter::ShowCloseButton() {
  View().Configure(true);
  View().ToggleCloseButton(true);
}

void DailySupremeSpinPresenter::OnSpinRewardCollectionShown() {
  if (_model.CanShowReturnBonusReward()) {
    _viewManager.OpenView(ViewDefinitions::DailySupremeSpinOrbCollectPopup,
                          {.Payload = views::Payload(_model.CollectedReward())});
  } else if (_respin.IsRespinReady() || _respin.IsRespinAvailable()) {
    _respin.SpinRewardCollected();
  } else {
    CloseView();
  }
}

void DailySupremeSpinPresenter::OnRespinUpdated(DailyRespinState state) {
  if (state == DailyRespinState::RespinReadyWaitingForCollection || state == DailyRespinState::RespinReady) {
    // The backend has paid these coins, but others land before the wheel has turned for them.
    _respinCoins.reset();  // the first of these states leads to the second
    _respinCoins = _coins.Withhold(_respin.RespinData()->Amount());
  }
  if (state == DailyRespinState::RespinAvailable) {
    View().ShowRespinButton();
    View().ToggleCloseButton(true);
  } else if (state == DailyRespinState::RespinReady) {
    View().ToggleCloseButton(false);
  }
}

}  // namespace qs::daily_spin
