/*
 * Lets a player who has lost a floor choose between a paid retry and giving up. The retry button
 * only asks for consent through a separate command; the retry itself starts in Initialize, when
 * _answer is Accepted. Giving up leads to its own confirmation popup, and the shop button puts
 * this popup into the history first. The offer follows the displayed diamond balance as it
 * changes.
 */
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_wrong_door_popup.h"

#include "api/reward_tower/records.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_analytics_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_errors.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/features/wallet/trade/diamond_trade_analytics_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/game_object.h"

namespace qs::jackpot_tower {

using views::ViewDefinitions;
using wallet::DiamondTradeStatus;

void JackpotTowerWrongDoorPopupView::Initialize() {
  RootView::Initialize();
  DiamondTrade->GetMoreClicked += {this, [this](const std::string&) { GetMoreDiamondsClicked(); }};
}

void JackpotTowerWrongDoorPopupView::SetLoadingSpinner(bool isShown) {
  LoadingSpinner->SetActive(isShown);
  GiveUpButton->Interactable = RetryButton->Interactable = !isShown;
  DiamondTrade->ToogleInteractable(!isShown);
}

void JackpotTowerWrongDoorPopupPresenter::Initialize() {
  View().GiveUpButton->Clicked += {this, &JackpotTowerWrongDoorPopupPresenter::OpenGiveUpConfirmation};
  View().RetryButton->Clicked += {this, &JackpotTowerWrongDoorPopupPresenter::AskForConsent};
  View().GetMoreDiamondsClicked += {this, &JackpotTowerWrongDoorPopupPresenter::OpenDiamondsShop};
  _diamonds.DisplayBalance().OnChange += {this, &JackpotTowerWrongDoorPopupPresenter::ConfigureDiamondTrade};
  ConfigureDiamondTrade(_diamonds.DisplayBalance().Value());
  // Without a lost floor, no rewards are shown, nothing is logged, and even an accepted answer
  // starts no retry. OnTransitionInFinished then closes the popup.
  if (!IsFloorLost()) return;
  View().RewardsDisplay->ConfigureInitialRewards(_tower.UserInfo()->BurnableRewards);
  _analytics.LogGiveUpPopupShown(_tower.CurrentFloorIndex());
  if (_answer == DiamondTradeStatus::Accepted) Spawn(RetryFloor());
}

// The popup has no other exit then.
void JackpotTowerWrongDoorPopupPresenter::OnTransitionInFinished() {
  if (!IsFloorLost()) CloseView();
}

// The status is tested first, so UserInfo is read only while a run is in progress.
bool JackpotTowerWrongDoorPopupPresenter::IsFloorLost() const {
  return _tower.Status().Value() == JackpotTowerStatus::InProgress &&
         _tower.UserInfo()->FloorStatus == api::reward_tower::FloorStatus::Fail;
}

void JackpotTowerWrongDoorPopupPresenter::ConfigureDiamondTrade(std::int64_t balance) {
  const std::int64_t cost = _tower.FloorRetryCost();
  // The balance has to cover the whole cost: if a retry costs 50, a balance of 50 is enough and 49
  // is not.
  View().DiamondTrade->SetupStaticView(
      wallet::BasicDiamondTradeViewModel{.UserIsAbleToPerformTradeAction = balance >= cost, .DiamondCost = cost});
}

void JackpotTowerWrongDoorPopupPresenter::OpenGiveUpConfirmation() {
  _viewManager.OpenView(ViewDefinitions::JackpotTowerGiveUpConfirmationPopup);
}

// Closing the shop leads back here. The definition alone goes into the history, because the player's answer would start
// another retry.
void JackpotTowerWrongDoorPopupPresenter::OpenDiamondsShop() {
  const auto& popup = ViewDefinitions::JackpotTowerWrongDoorPopup;
  _tradeAnalytics.LogGetMoreClicked(wallet::TradingLocations::JackpotTower);
  _viewManager.AddViewToHistoryOnLayer(popup->LayerId, popup);
  _viewManager.OpenView(ViewDefinitions::JackpotTowerDiamondsShopPopup);
}

void JackpotTowerWrongDoorPopupPresenter::AskForConsent() {
  Spawn(_confirmation.ExecuteAsync(_tower.FloorRetryCost(), {}, ViewDefinitions::JackpotTowerWrongDoorPopup));
}

// Closing the popup does not end the request, because the backend may have taken the diamonds already.
Task<> JackpotTowerWrongDoorPopupPresenter::RetryFloor() {
  const CancellationToken closed = Token();
  // Logged ahead of the request, so the entry holds the retry value from before this retry.
  _analytics.LogRetryConfirmed(_tower.UserInfo()->FloorRetry);
  View().SetLoadingSpinner(true);
  try {
    co_await _tower.RetryFloor();
  } catch (...) {
    const auto failure = std::current_exception();
    if (closed.IsCancelled()) co_return;
    // A tower that is not found cannot be retried, so it expires instead of leading to a report
    // with a restart.
    if (JackpotTowerServerExceptions::IsTowerNotFoundException(failure)) co_return _tower.Expire();
    _errors.Report(JackpotTowerErrors::RewardTowerRetryFloorError().CloneWithException(failure),
                   _restarts.RestartAction());
    co_return;
  }
  // Comes before the check below, because the displayed balance must catch up with the paid retry
  // even if the popup has closed meanwhile.
  _diamonds.SynchronizeDisplayBalance();
  if (closed.IsCancelled()) co_return;
  View().SetLoadingSpinner(false);
  CloseView();
}

}  // namespace qs::jackpot_tower
