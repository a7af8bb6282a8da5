/*
 * Carries out the second button of the out-of-coins popups. The base presenter logs the click and
 * then calls OnSecondaryAction, which asks for help, leaves for the lobby or opens the screen
 * where coins wait. RequestHelp runs as a spawned task, so the popup may close before the answer
 * arrives.
 */
#include "client/features/offers/engagement/ui/out_of_coins_popups.h"

#include "client/core/errors/error_reporter.h"
#include "client/features/offers/engagement/impl/open_bonus_ready_from_slot_command.h"
#include "client/features/offers/engagement_extension_analytics_model.h"
#include "client/features/offers/engagement_extension_model.h"
#include "client/features/offers/out_of_coins_model.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/slots/exit_game_command.h"
#include "client/features/zarnel/open_zarnel_strikes_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::offers {
namespace {

constexpr errors::CataloguedError kNoFreeSpin{"ERROR_FREE_SPIN_AWARD_FAILED"};
constexpr errors::CataloguedError kNoFreeCoins{"OOC_ERROR_FREE_COINS_AWARD_FAILED"};

}  // namespace

void OutOfCoinsWithRewardPopupPresenter::OnSecondaryAction() {
  // While the engagement feature is off, the variant decides which help is requested: free coins
  // with V3, a free spin without it.
  if (!_engagement.IsFeatureEnabled()) {
    Spawn(RequestHelp(_outOfCoins.IsOutOfCoinsV3Enabled()));
    return;
  }
  // Comes before both ways to the lobby, so the mark is already set when the player gets there.
  _engagement.SetIsOutOfCoinsBonusCollectable();
  // A bonus that is ready needs no further request, so the player goes straight to the lobby.
  if (_outOfCoins.IsOutOfCoinsBonusReady()) return GoToLobby();
  Spawn(RequestHelp(true));
}

// If the popup closes meanwhile, the player stays where he is: he has closed it himself, or the client has restarted.
Task<> OutOfCoinsWithRewardPopupPresenter::RequestHelp(bool areFreeCoins) {
  // Kept in the coroutine's own frame, so that it can still be checked after the popup has closed.
  // Once it is cancelled, no member is touched any more.
  const CancellationToken closed = Token();
  try {
    co_await (areFreeCoins ? _outOfCoins.RequestFreeCoins() : _outOfCoins.RequestFreeSpin());
  } catch (...) {
    if (closed.IsCancelled()) co_return;
    // The error matches the help that was asked for and carries the caught exception. GoToLobby
    // goes along as the callback, so a failed request can still end in the lobby.
    const auto error = areFreeCoins ? kNoFreeCoins() : kNoFreeSpin();
    _errors.Report(error.CloneWithException(std::current_exception()),
                   {this, &OutOfCoinsWithRewardPopupPresenter::GoToLobby});
    co_return;
  }
  if (!closed.IsCancelled()) GoToLobby();
}

void OutOfCoinsWithRewardPopupPresenter::GoToLobby() { _exitGame.Execute(); }

// The engagement model is injected by a separate call, because the base's _engagement does not
// exist yet while the base's arguments are evaluated. The answer is read once, so the popup keeps
// its name for as long as the presenter lives.
OutOfCoinsPopupWithBonusReadyPresenter::OutOfCoinsPopupWithBonusReadyPresenter()
    : OutOfCoinsWithRewardBasePresenter({Inject<IEngagementExtensionModel>().PlayerCanCollectBothFreeCoins()
                                             ? "loc_bonus_ready_zarnel_milesones"  // the backend expects this spelling
                                             : "loc_bonus_ready",
                                         "bonus_ready", "loc_bonus_ready"}) {}

// Leaving the game closes this popup.
void OutOfCoinsPopupWithBonusReadyPresenter::OnSecondaryAction() { _openBonus.Execute(); }

void OutOfCoinsPopupWithMilestoneRewardsPresenter::OnSecondaryAction() {
  _openSeasons.Execute(app::UIState::Rewards, true);
  // Comes on top of the button click, which the base class has already logged.
  _analytics.LogZarnelMilestonesViewOpened();
}

void OutOfCoinsPopupWithOrbsPresenter::OnSecondaryAction() {
  CloseView();
  _viewManager.OpenView(views::ViewDefinitions::UncollectedOrbsView);
}

void OutOfCoinsPopupWithZarnelStrikesRewardsPresenter::OnSecondaryAction() {
  CloseView();
  // Passes on "loc_zarnel_strikes", so the next screen is told where the player came from.
  _openStrikes.Execute(_names.Location);
}

}  // namespace qs::offers
