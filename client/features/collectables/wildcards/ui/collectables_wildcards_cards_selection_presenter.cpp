/*
 * Fills the selection screen with the player's wildcards, either from the model at once or after a
 * refresh behind the loading screen, as the payload says. The view reports the box that was
 * chosen, and its number is passed on to the home screen of the wildcards. The view also tells
 * when its close button is hidden, and the back key is ignored for that time.
 */
#include "client/features/collectables/wildcards/ui/collectables_wildcards_cards_selection_presenter.h"

#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/collectables/cards/collectables_season_end_handler.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_wild_cards_rewards_model.h"
#include "client/features/collectables/collectables_wildcards_analytics_model.h"
#include "client/features/collectables/wildcards_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

void CollectablesWildcardsCardsSelectionPresenter::Initialize() {
  View().CloseClicked += {this, &CollectablesWildcardsCardsSelectionPresenter::CloseView};
  View().WildcardSelected += {this, &CollectablesWildcardsCardsSelectionPresenter::OpenWildcardsHome};
  View().CloseButtonVisibilityChanged += {this, [this](bool isVisible) { IgnoreBackButton = !isVisible; }};
  View().ToggleLoadingScreen(_payload.ShouldFetchLatestCards);
  if (_payload.ShouldFetchLatestCards) {
    Spawn(Refresh());
  } else {
    View().SetupView(_wildcards.Wildcards());
  }
  _analytics.SendWildcardsViewOpenedEvent();
  _rewards.ClearCollectedWildCardRewards();  // he sees them here, and may use them before he returns to the lobby
}

Task<> CollectablesWildcardsCardsSelectionPresenter::Refresh() {
  // Taken before the wait, since the screen may close during it. Once it has, neither the view nor
  // the members may be touched.
  const CancellationToken closed = Token();
  try {
    co_await _collectables.Refresh();
    if (closed.IsCancelled()) co_return;
    View().ToggleLoadingScreen(false);
    View().SetupView(_wildcards.Wildcards());
  } catch (...) {
    if (closed.IsCancelled()) co_return;
    // A refusal because the season is over closes the screen without an error. Other failures are
    // reported together with the restart action.
    if (IsRefusedAfterSeason(std::current_exception())) co_return CloseView();
    _errors.Report(errors::CollectablesError::CollectablesRefreshError().CloneWithException(std::current_exception()),
                   _restarts.RestartAction());
  }
}

void CollectablesWildcardsCardsSelectionPresenter::OpenWildcardsHome(std::int64_t boxId) {
  _viewManager.OpenView(views::ViewDefinitions::CollectablesWildcardsHomeView, {.Payload = views::Payload(boxId)});
}

}  // namespace qs::collectables
