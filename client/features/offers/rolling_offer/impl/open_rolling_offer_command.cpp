/*
 * Refreshes the data behind the offer, checks the cards and opens a screen. Missions, uncollected
 * rewards and the store catalog load one after the other, and the cards are built from all three,
 * so CheckCards has to follow Load. A fault is reported and ends the command before a view opens.
 */
#include "client/features/offers/rolling_offer/impl/open_rolling_offer_command.h"

#include <optional>

#include "base/promise_bridge.h"
#include "base/text.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/missions/missions_model.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_errors.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_home_view_payload.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_model.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_store_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/store/payment_error_helper.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::offers {

using errors::PaymentError;
using views::ViewDefinitions;

namespace {

// Returns the first fault in card order, or nothing. The product is checked before the rewards
// because a paid card takes its rewards from its product: without one it lacks both, and the
// product is the cause to report.
std::optional<errors::CataloguedError> FindFault(const RollingOfferCards& cards) {
  if (cards.size() < RollingOfferModel::kMinimumCards) return RollingOfferErrors::NotEnoughOffers;
  for (const auto& each : cards) {
    if (each->IsPaid && !each->StoreProduct) return RollingOfferErrors::MissingStoreProduct;
    if (each->Rewards.empty()) return RollingOfferErrors::MissingRewards;
  }
  return std::nullopt;
}

}  // namespace

Task<> OpenRollingOfferCommand::Open(std::string sourceLocation) {
  if (!co_await Load() || !CheckCards()) co_return;
  // A URL of spaces alone counts as no logo. With a real one, the loading screen opens first and
  // gets the location as its payload.
  if (Trim(_offer.DynamicMarketingLogoUrl()).empty()) {
    _viewManager.OpenView(
        ViewDefinitions::RollingOfferHomeView,
        {.Payload = views::Payload(RollingOfferHomeViewPayload{.SourceLocation = std::move(sourceLocation)})});
  } else {
    _viewManager.OpenView(ViewDefinitions::RollingOfferLoadingScreen,
                          {.Payload = views::Payload(std::move(sourceLocation))});
  }
  ScreenOpened();
}

Task<bool> OpenRollingOfferCommand::Load() {
  // Lives until Load returns, so the loading state ends on success and on failure alike.
  const views::LoadingProcess loading(_interactions, false);
  // Holds the error to report if the next request throws, so it must change before each co_await,
  // not after.
  errors::CataloguedError error = RollingOfferErrors::MissionsNotAvailable;
  Action onDismissed;
  try {
    co_await _missions.GetMissions();
    error = RollingOfferErrors::GetUncollectedRewardsFailed;
    co_await ToTask(_uncollected.GetUncollectedRewards());
    error = PaymentError::LoadCatalog;
    // Set only now, so a failed catalog offers a restart while the two earlier failures are
    // reported with an empty callback.
    onDismissed = _restarts.RestartAction();
    co_await LoadCatalog();
    co_return true;
  } catch (...) {
    _errors.Report(error().CloneWithException(std::current_exception()), onDismissed);
  }
  co_return false;
}

// Without payments, the player can still claim the free cards.
Task<> OpenRollingOfferCommand::LoadCatalog() {
  try {
    co_await _store.LoadCatalogs();
  } catch (...) {
    // Other failures go on to Load, which reports them as PaymentError::LoadCatalog.
    if (!store::PaymentErrorHelper::IsPaymentDisabled(std::current_exception())) throw;
  }
}

bool OpenRollingOfferCommand::CheckCards() {
  const auto fault = FindFault(_offer.RollingOfferCardsData());
  if (fault) _errors.Report((*fault)(), _restarts.RestartAction());
  return !fault;
}

}  // namespace qs::offers
