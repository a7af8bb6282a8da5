/*
 * Runs the trade screen: it turns the album's prices into offers, keeps the balance and cooldown
 * up to date, and carries out the trade that the player picks. Initialize subscribes to the album
 * and the view, then fills the view; later TradeStatusUpdated leads back to SynchroniseView. A
 * click passes through OnTrade, which starts no second trade while one runs, to the coroutine
 * Trade, which opens the reveal popup or deals with the error.
 */
#include "client/features/collectables/trade/ui/collectables_trade_presenter.h"

#include <algorithm>
#include <utility>

#include "api/collectables/records.h"
#include "base/log/log.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/timing/time.h"
#include "client/features/collectables/album_extensions.h"
#include "client/features/collectables/collectables_album_cards_model.h"
#include "client/features/collectables/collectables_analytics_model.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/album.h"
#include "client/features/collectables/view_manager_collectables_home_extensions.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::collectables {

using app::UIState;

void CollectablesTradePresenter::Initialize() {
  IgnoreBackButton = false;
  _album->TradeStatusUpdated() += {this, &CollectablesTradePresenter::SynchroniseView};
  View().CloseClicked += {this, &CollectablesTradePresenter::CloseView};
  View().InfoButtonClicked += {this, &CollectablesTradePresenter::OpenTutorial};
  View().OnTrade += {this, &CollectablesTradePresenter::OnTrade};
  // The offers go in first, because SynchroniseView walks the list that SetupView stores.
  View().SetupView(CreateOffers());
  SynchroniseView();
  _analytics.LogTradeViewOpenedEvent(_album->DuplicatesBalance(), _album->Id(), SecondsUntilNextTrade());
}

void CollectablesTradePresenter::Dispose() {
  _analytics.LogTradeViewCloseEvent(_album->DuplicatesBalance(), _album->Id(), SecondsUntilNextTrade());
}

void CollectablesTradePresenter::OnEnterFocus() {
  CollectablesSubStatePresenter::OnEnterFocus();
  _uiState.ChangeState(UIState::CollectablesHome, UIState::CollectablesTrade);
  View().HideInfoPanel();
}

void CollectablesTradePresenter::OnExitFocus() {
  CollectablesSubStatePresenter::OnExitFocus();
  // Undoes the swap made in OnEnterFocus, so the two calls must stay mirror images.
  _uiState.ChangeState(UIState::CollectablesTrade, UIState::CollectablesHome);
}

std::vector<CollectablesTradeOffer> CollectablesTradePresenter::CreateOffers() const {
  std::vector<CollectablesTradeOffer> offers;
  const auto trading = _album->Trading();
  // Without trading data the screen opens with no offers.
  if (!trading) return offers;
  for (const auto& price : trading->TradePrices) {
    if (price->Price <= 0) continue;
    if (const auto pack = AlbumExtensions::GetBoxTierForBoxTierId(_album, price->BoxTierId)) {
      offers.push_back({price->Price, pack});
    } else {
      Log::Warn(this, "The price {0} is for an unknown box tier: {1}", price->Price, price->BoxTierId);
    }
  }
  // The view searches for the best payable pack from the end and fills its progress from the
  // start, so prices must rise. Equal prices keep the album's order.
  std::ranges::stable_sort(offers, {}, &CollectablesTradeOffer::Price);
  return offers;
}

void CollectablesTradePresenter::SynchroniseView() {
  View().SynchroniseView(_album->DuplicatesBalance(), _album->NextTradeTime(), _collectables.IsTradeReworkEnabled());
}

void CollectablesTradePresenter::OpenTutorial() {
  if (_viewManager.HasViewOnLayer(views::ViewLayerNames::PopupsUpper)) return;  // a second tap, while the popup loads
  _viewManager.OpenView(
      views::ViewDefinitions::CollectablesTradeTutorialPopup,
      {.Payload = views::Payload(_tutorials.GetTutorialPopupPayload(tutorials::TutorialEvent::CollectablesTrade))});
}

void CollectablesTradePresenter::OnTrade(const CollectablesTradeOffer& offer) {
  // The exchange returns the old value, so only a call that finds false starts a trade.
  if (!std::exchange(_isTrading, true)) Spawn(Trade(offer));
}

// If the screen closes meanwhile, the new box waits in the album.
Task<> CollectablesTradePresenter::Trade(CollectablesTradeOffer offer) {
  // Taken before the first wait, so that the code after it can ask whether the screen has closed
  // and leave without opening a popup or reporting an error.
  const CancellationToken closed = Token();
  try {
    co_await _albumCards.Trade(offer.Price);
    if (closed.IsCancelled()) co_return;
    ViewManagerCollectablesHomeExtensions::ShowCollectablesTradingPackRevealPopup(_viewManager, offer.Pack);
  } catch (...) {
    if (closed.IsCancelled()) co_return;
    Log::Warn(this, "Attempt to Trade failed with reason: {0}", MessageOf(std::current_exception()));
    // An error that this check accepts closes the screen instead of raising the generic error with
    // its restart action.
    if (IsRefusedAfterSeason(std::current_exception())) co_return CloseView();
    _errors.Report(errors::Error::GenericError().CloneWithException(std::current_exception()),
                   _restarts.RestartAction());
  }
}

std::int64_t CollectablesTradePresenter::SecondsUntilNextTrade() const {
  const TimeSpan left = _album->NextTradeTime() - _serverTime.Time().Now();
  // Whole seconds, rounded down: 90.5 seconds left give 90, and a trade time of exactly now gives
  // 0. A time already past, even by half a second, gives -1.
  return left < TimeSpan() ? -1 : left.Ticks() / TimeSpan::kTicksPerSecond;
}

}  // namespace qs::collectables
