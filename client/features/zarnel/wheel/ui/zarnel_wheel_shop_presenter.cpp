/*
 * Runs the sale of one spin from the opening of the shop to the opening of the spin. Initialize
 * fills in what the payload already knows, starts the countdown and spawns Load, which refreshes
 * the bonus and then shows its wheel. Buy pauses the countdown, and its outcome decides what
 * follows: the popup that leads to OpenSpin, an error that closes the shop, or a resumed
 * countdown. The payload's bonus is shared by all these steps, so whatever reads it after the
 * refresh sees the new record.
 */
#include "client/features/zarnel/wheel/ui/zarnel_wheel_shop_presenter.h"

#include <algorithm>

#include "api/bonuses/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "client/core/app/catch_up.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/network/push/messaging_model.h"
#include "client/core/utils/timing/time.h"
#include "client/features/store/store_product_extensions.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_bonus_model.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_errors.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_store_model.h"
#include "client/features/zarnel/zarnel_wheel_analytics_model.h"
#include "client/features/zarnel/zarnel_wheel_extensions.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::zarnel {

void ZarnelWheelShopPresenter::Initialize() {
  View().CloseClicked += {this, &ZarnelWheelShopPresenter::OnBackButtonPressed};
  View().OnPurchaseButtonClicked += {this, &ZarnelWheelShopPresenter::OnPurchaseButtonClicked};
  View().OpenZarnelWheelSpinView += {this, &ZarnelWheelShopPresenter::OpenSpin};
  View().RewardsOddsInfoPopupOpened += {this, &ZarnelWheelShopPresenter::OnRewardsOddsInfoPopupOpened};
  View().RewardsOddsInfoPopupClosed += {this, &ZarnelWheelShopPresenter::OnRewardsOddsInfoPopupClosed};
  // Price and banner come from the payload, so they can be shown before the refresh has ended.
  View().PriceText->SetText(store::StoreProductExtensions::GetLocalizedPrice(*_payload.Product));
  View().BannerInfoText->SetText(_payload.ConsumeBonus->BannerText);
  // Runs while the wheel still loads, so an offer that ends in the meantime is reported without
  // waiting for Load.
  StartCountdown();
  Spawn(Load());
}

Task<> ZarnelWheelShopPresenter::Load() {
  // Taken before the first wait. After the wait it tells whether the shop has closed, and then
  // neither the view nor the payload may be touched.
  const CancellationToken closed = Token();
  View().SetLoadingState(true);
  _analytics.LogZarnelWheelShopOpened();
  try {
    co_await _bonuses.RefreshBonuses();
  } catch (...) {
    if (closed.IsCancelled()) co_return;
    // The view stays in its loading state, because the only step left after the error is to close
    // the shop.
    _errors.Report(errors::Error::GenericError().CloneWithException(std::current_exception()),
                   {this, &ZarnelWheelShopPresenter::CloseView});
    co_return;
  }
  if (closed.IsCancelled()) co_return;
  // The player must see the wheel that will spin. Its prizes may have changed since the last refresh.
  if (const auto current = _bonuses.GetBonus(_payload.ConsumeBonus->Subtype.value_or(""))) {
    // This also moves the countdown, since OnTimeChanged reads the end from this record on each
    // tick. If the bonus is not found, the record from the payload stays.
    _payload.ConsumeBonus = current;
  }
  _analytics.LogZarnelWheelShopShown(_payload.ConsumeBonus->Id, SoldItem(), _payload.SourceLocation);
  View().SetLoadingState(false);
  View().ConfigureZarnelWheel(ZarnelWheelRings::Of(_payload.ConsumeBonus));
}

void ZarnelWheelShopPresenter::StartCountdown() {
  _time.TimeChanged += {this, &ZarnelWheelShopPresenter::OnTimeChanged};
}

// The end of the offer must not interrupt a purchase, and is reported once.
void ZarnelWheelShopPresenter::StopCountdown() {
  _time.TimeChanged -= {this, &ZarnelWheelShopPresenter::OnTimeChanged};
}

void ZarnelWheelShopPresenter::OnTimeChanged(float) {
  const TimeSpan remaining = _payload.ConsumeBonus->EndTs - _serverTime.Time().Now();
  // The display stops at zero: two seconds after the end, remaining is -2 s and the timer gets 0.
  View().Timer->SetTime(std::max(remaining, TimeSpan()));
  if (remaining > TimeSpan()) return;
  StopCountdown();
  View().CloseRewardsOddsInfoPopup();
  _errors.Report(ZarnelWheelErrors::Expired(), {this, &ZarnelWheelShopPresenter::CloseView});
}

void ZarnelWheelShopPresenter::OnBackButtonPressed() {
  // Buy sets this flag once the spin is paid for, so that the back button can't close the shop
  // before the spin.
  if (IgnoreBackButton) return;
  // The first press closes just the odds popup, and a second one leaves the shop.
  if (View().IsRewardsOddsInfoPopupOpen()) return View().CloseRewardsOddsInfoPopup();
  LogAndClose();
}

void ZarnelWheelShopPresenter::OnPurchaseButtonClicked() {
  // The flag is also set after a successful purchase, so a late click doesn't buy a second spin.
  if (!IgnoreBackButton) Spawn(Buy());
}

// If another popup has taken the shop's place, the spin is one of the player's items, and the next start offers it.
Task<> ZarnelWheelShopPresenter::Buy() {
  const CancellationToken closed = Token();
  StopCountdown();
  store::PurchaseOutcome outcome;
  {
    // The block ends the loading process before the outcome is handled and a popup or an error is
    // shown.
    const views::LoadingProcess loading(_interactions, false);
    outcome = co_await _store.Buy(_store.GetStoreProduct(SoldItem()));
  }
  if (outcome.Bought) {
    Log::Debug(this, "Purchase Finished For Product of special_wheel catalog type");
    _analytics.LogZarnelWheelPurchased(outcome.Bought->ProductId);
    // The shop has closed, so its popup can't lead to the spin any more. The fetch makes the new
    // item known instead.
    if (closed.IsCancelled()) co_return _catchUp.Fetch("/game_updates");
    _isSpinWaiting = true;
    IgnoreBackButton = true;
    View().ShowPurchaseCompletePopup();
  } else if (outcome.Failure) {
    Log::Debug(this, "Failed Purchase for special_wheel catalog type");
    // The countdown stays stopped here, since this path ends with the shop closed.
    _errors.Report(*outcome.Failure, {this, &ZarnelWheelShopPresenter::CloseAfterPurchaseError});
  } else {
    Log::Debug(this, "User Interaction Cancel for special_wheel catalog type");
    // Neither bought nor failed means that the player has cancelled, and the shop stays in use. If
    // the offer ended during the purchase, the next tick reports it.
    if (!closed.IsCancelled()) StartCountdown();
  }
}

// The backend may tell over the push channel that the player has got the spin all the same.
void ZarnelWheelShopPresenter::CloseAfterPurchaseError() {
  if (_messaging.IsConnectedAndSubscribed()) return LogAndClose();
  View().SetLoadingState(true);
  // The shop waits in its loading state until the channel is connected. An event with false is
  // ignored, and the wait goes on.
  _messaging.OnConnectedAndSubscribed += {this, &ZarnelWheelShopPresenter::OnConnectedAndSubscribed};
}

void ZarnelWheelShopPresenter::OnConnectedAndSubscribed(bool isConnected) {
  if (isConnected) LogAndClose();
}

// Another popup may also take the shop's place between the purchase and the spin.
void ZarnelWheelShopPresenter::Dispose() {
  if (_isSpinWaiting) _catchUp.Fetch("/game_updates");
}

void ZarnelWheelShopPresenter::OpenSpin() {
  // Cleared before the view opens, so that Dispose doesn't fetch the spin if the new view takes
  // the shop's place at once.
  _isSpinWaiting = false;
  const auto& bonus = _payload.ConsumeBonus;
  const ZarnelWheelSpinViewPayload spin{bonus->Subtype.value_or(""), _payload.SourceLocation};
  _viewManager.OpenView(ZarnelWheelExtensions::GetZarnelWheelSpinViewDefinitionWithThemeCode(bonus),
                        {.Payload = views::Payload(spin)});
}

void ZarnelWheelShopPresenter::OnRewardsOddsInfoPopupOpened() {
  _analytics.LogTutorialDisplayed(_payload.IsRetriggeredWheel);
}

void ZarnelWheelShopPresenter::OnRewardsOddsInfoPopupClosed() {
  _analytics.LogTutorialClosed(_payload.IsRetriggeredWheel);
}

void ZarnelWheelShopPresenter::LogAndClose() {
  if (HasPlayerLeft()) return;
  _analytics.LogZarnelWheelShopClosed(_payload.ConsumeBonus->Id, SoldItem(), _payload.SourceLocation);
  CloseView();
}

std::string ZarnelWheelShopPresenter::SoldItem() const {
  const auto& item = _payload.ConsumeBonus->AllocatedItem;
  return item ? item->AllocatedItemId : "";
}

}  // namespace qs::zarnel
