/*
 * Lets the player into the tower from a popup, for free or for diamonds. The base presenter shows
 * the orb's rewards and holds the unlocking that ends in the tower's home view; the paid one adds
 * the price, a confirmation and a countdown to the next free entry. The diamond balance on display
 * is lowered before the backend answers, and OnUnlockFailed puts it right again. Since the event
 * can end or the popup close during a wait, each step after one checks the state first.
 */
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_entry_popups.h"

#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_analytics_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_errors.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_trade_model.h"
#include "client/features/jackpot_tower/impl/open_jackpot_tower_entry_popup_command.h"
#include "client/features/wallet/trade/trade_diamond_command.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/widgets/timer_view_model.h"
#include "engine/scene/game_object.h"
#include "engine/waits.h"

namespace qs::jackpot_tower {

using views::ViewDefinitions;

void BaseJackpotTowerEntryPopupView::Initialize() {
  UncollectedRewardsView::Initialize();
  CloseButton->Clicked += {this, [this] { CloseClicked(); }};
}

void JackpotTowerPaidEntryPopupView::Initialize() {
  BaseJackpotTowerEntryPopupView::Initialize();
  DiamondTrade->GetMoreClicked += {this, [this](const std::string&) { GetMoreDiamondsClicked(); }};
}

// The caption makes no sense without the timer, so both are switched together.
void JackpotTowerPaidEntryPopupView::SetTimerVisibility(bool isVisible) {
  NextFreeEntryTimer->Owner().SetActive(isVisible);
  NextFreeEntryCaption->SetActive(isVisible);
}

void BaseJackpotTowerEntryPopupPresenter::Initialize() {
  UncollectedRewardsPresenter::Initialize();
  SetRewards(rewards::RewardSeq(_trades.GetRewardsForJackpotTowerOrbTrade()));
  ConfigureView();
  _analytics.LogFeatureAccessPopupOpened(_location);
  _tower.JackpotTowerExpired += {this, &BaseJackpotTowerEntryPopupPresenter::ExpireTower};
  View().CloseClicked += {this, &BaseJackpotTowerEntryPopupPresenter::CloseView};
}

Task<> BaseJackpotTowerEntryPopupPresenter::UnlockTowerAndClose() {
  const CancellationToken closed = Token();
  // Not reset later: from here on the popup either closes by itself or shows an error whose
  // callback closes it.
  IgnoreBackButton = true;
  View().SetProgressSpinnerStatus(true);
  std::exception_ptr failure;
  try {
    co_await _tower.UnlockTower();
  } catch (...) {
    failure = std::current_exception();
  }
  // Also runs after a success, when failure is still null.
  if (IsCancellation(failure)) co_return;
  // Comes before the check for a closed popup, because the displayed balance outlives the popup
  // and must be corrected either way.
  if (failure) OnUnlockFailed();
  if (closed.IsCancelled()) co_return;
  // Checked before the failure is reported: if the event has ended, the popup just closes without
  // an error.
  if (_tower.Status().Value() == JackpotTowerStatus::Expired) co_return CloseView();  // the event has just ended
  if (failure) {
    _errors.Report(JackpotTowerErrors::RewardTowerUnlockApiError().CloneWithException(failure),
                   {this, &BaseJackpotTowerEntryPopupPresenter::CloseView});
    co_return;
  }
  View().SetProgressSpinnerStatus(false);
  _viewManager.OpenView(ViewDefinitions::JackpotTowerHomeView);
  _analytics.LogFeatureAccessPopupPlayClicked();
  CloseView();
}

void JackpotTowerPaidEntryPopupPresenter::Initialize() {
  BaseJackpotTowerEntryPopupPresenter::Initialize();
  _diamonds.DisplayBalance().OnChange += {this, &JackpotTowerPaidEntryPopupPresenter::ConfigureDiamondTrade};
  // OnChange tells only of later changes, so the present balance is applied by hand.
  ConfigureDiamondTrade(_diamonds.DisplayBalance().Value());
  View().GetMoreDiamondsClicked += {this, &JackpotTowerPaidEntryPopupPresenter::OpenDiamondsShop};
  CountDownToFreeEntry();
}

void JackpotTowerPaidEntryPopupPresenter::ConfigureDiamondTrade(std::int64_t balance) {
  const std::int64_t cost = _tower.PaidEntryCost();
  // An exact balance is enough: at a cost of 50, a balance of 50 allows the trade and 49 does not.
  View().DiamondTrade->SetupStaticView(
      wallet::BasicDiamondTradeViewModel{.UserIsAbleToPerformTradeAction = balance >= cost, .DiamondCost = cost});
}

void JackpotTowerPaidEntryPopupPresenter::OpenDiamondsShop() {
  _viewManager.OpenView(ViewDefinitions::JackpotTowerDiamondsShopPopup);
}

void JackpotTowerPaidEntryPopupPresenter::CountDownToFreeEntry() {
  const auto next = _tower.NextFreeEntry();
  View().SetTimerVisibility(next.has_value());
  // Without a date for the next free entry, the timer stays hidden and no countdown is made.
  if (!next) return;
  auto& timer = *View().NextFreeEntryTimer;
  _countdown = Make<widgets::TimerViewModel>(_time, _clock, *next);
  _countdown->TimeChanged += {&timer, &widgets::BaseDisplayTimer::SetTime};
  _countdown->TimerExpired += {this, &JackpotTowerPaidEntryPopupPresenter::OnFreeEntryDue};
  // Shows the remaining time at once instead of waiting for the first TimeChanged.
  timer.SetTime(_countdown->RemainingTime());
}

void JackpotTowerPaidEntryPopupPresenter::OnFreeEntryDue() {
  View().SetClaimButtonInteractivity(false);
  // A confirmation still open would ask diamonds for an entry that is now due for free.
  _viewManager.CloseCurrentViewOnLayer(views::ViewLayerNames::Confirmation);
  Spawn(OfferFreeEntry());
}

// The next popup replaces this one. Without one, nothing can be bought here any more. The backend's clock may be a
// little behind, and the next popup then asks again.
Task<> JackpotTowerPaidEntryPopupPresenter::OfferFreeEntry() {
  const CancellationToken closed = Token();
  try {
    co_await Delay(TimeSpan::FromSeconds(1), closed);
    // True means that another popup has been opened, which replaces this one, so CloseView is not
    // needed.
    if (co_await _openEntryPopup.Execute(closed)) co_return;
  } catch (...) {
    const auto failure = std::current_exception();
    if (closed.IsCancelled()) co_return;
    // Needs no callback, because the popup closes just below.
    _errors.Report(JackpotTowerErrors::RewardTowerGetApiError().CloneWithException(failure));
  }
  if (!closed.IsCancelled()) CloseView();
}

Task<> JackpotTowerPaidEntryPopupPresenter::Collect(Vector3, CancellationToken token) {
  // Read once, so that the amount confirmed is also the amount taken off the display.
  const std::int64_t cost = _tower.PaidEntryCost();
  if (!co_await wallet::IsTradeConfirmed(_confirmation, cost, token)) {
    // The player declined and may try again, provided the popup is still there.
    if (!token.IsCancelled()) View().SetClaimButtonInteractivity(true);
    co_return;
  }
  // Dropped before unlocking, so that the timer cannot offer a free entry while a paid one is
  // under way.
  _countdown = nullptr;
  _diamonds.DecrementDisplayBalance(cost);
  co_await UnlockTowerAndClose();
}

// Replaces the balance lowered in Collect with the real one.
void JackpotTowerPaidEntryPopupPresenter::OnUnlockFailed() { _diamonds.SynchronizeDisplayBalance(); }

void JackpotTowerPaidEntryPopupPresenter::ExpireTower() {
  const auto& layer = views::ViewLayerNames::Confirmation;
  // The confirmation lies on a layer of its own and would otherwise outlast the popup that asked
  // for it.
  if (_viewManager.HasViewOnLayer(layer)) _viewManager.CloseCurrentViewOnLayer(layer);
  BaseJackpotTowerEntryPopupPresenter::ExpireTower();
}

}  // namespace qs::jackpot_tower
