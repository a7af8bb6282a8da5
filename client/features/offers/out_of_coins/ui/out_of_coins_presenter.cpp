/*
 * Runs the out of coins popup: it logs what the player does, leads to the shop and asks for free
 * coins in the background. Closing by the button, by way of the shop or after a failed request
 * goes through the same CloseView().
 */
#include "client/features/offers/out_of_coins/ui/out_of_coins_presenter.h"

#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/interaction.h"
#include "client/features/offers/engagement_extension_analytics_model.h"
#include "client/features/offers/out_of_coins_availability_helper.h"
#include "client/features/offers/out_of_coins_model.h"
#include "client/features/shop/open_shop_commands.h"

namespace qs::offers {
namespace {

constexpr const char* kPopupName = "loc_legacy";

}  // namespace

void OutOfCoinsPresenter::Initialize() {
  View().CloseClicked += {this, &OutOfCoinsPresenter::CloseView};
  View().ConfirmClicked += {this, &OutOfCoinsPresenter::OpenShop};
  _interactions.StartRecording(monitoring::Interaction::OutOfCoins);
  _analytics.LogLowOnCoinsPopupShown(kPopupName);
  // Spawned and not awaited, so the popup can be used while the request runs.
  Spawn(TryRequestFreeCoinsBonus());
}

void OutOfCoinsPresenter::Dispose() { _interactions.StopRecording(); }

void OutOfCoinsPresenter::CloseView() {
  // Once the player has left, a late call, such as the one from the error report, neither logs nor
  // closes again.
  if (HasPlayerLeft()) return;
  _analytics.LogLowOnCoinsPopupClosed();
  BaseClosablePresenter::CloseView();
}

void OutOfCoinsPresenter::OpenShop() {
  // The popup closes first, so the log has the close before the shop click.
  CloseView();
  _analytics.LogLowOnCoinsPopupButtonClicked(kPopupName, "shop");
  _shop.OpenDefault();
}

Task<> OutOfCoinsPresenter::TryRequestFreeCoinsBonus() {
  if (!_outOfCoins.CanRequestFreeCoins() || !_availability.IsUserBalanceBellowServerMinBet()) co_return;
  try {
    co_await _outOfCoins.RequestFreeCoins();
  } catch (...) {
    _errorReporter.Report(FreeCoinsAwardError().CloneWithException(std::current_exception()),
                          {this, &OutOfCoinsPresenter::CloseView});
  }
}

}  // namespace qs::offers
