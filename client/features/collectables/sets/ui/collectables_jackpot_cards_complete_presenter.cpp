/*
 * Runs the claim of a completed jackpot set from request to flying coins. The view is filled
 * first, and the claim is sent when its opening transition ends. Once the server has answered, the
 * won rewards are withheld and the button appears; the click releases them, starts the animation
 * and closes the view after it.
 */
#include "client/features/collectables/sets/ui/collectables_jackpot_cards_complete_presenter.h"

#include <vector>

#include "api/shared/records.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/collectables/collectables_album_upgrade_model.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/set.h"
#include "client/features/fly_ins/currency_collection_animation_utility.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::collectables {

void CollectablesJackpotCardsCompletePresenter::Initialize() {
  View().SetupView(_set->SpecialReward());
  View().ClaimButtonClicked += {this, &CollectablesJackpotCardsCompletePresenter::CollectCoins};
}

Task<> CollectablesJackpotCardsCompletePresenter::ClaimJackpot() {
  // Taken before the first wait, so that the code after it can tell whether the view has closed in
  // the meantime and must not be touched.
  const CancellationToken closed = Token();
  try {
    std::vector<int> letters;
    for (const auto& item : _set->Items()) letters.push_back(item->Id());
    const auto won = co_await _upgrades.UpgradeItems(std::move(letters));
    _collectables.Refresh().Ignore();  // the season can end before he claims, and then lists its winners
    // With the view gone no coins will fly, so the displayed balance is brought up to date here.
    if (closed.IsCancelled()) co_return _coins.SynchronizeDisplayBalance();
    // Rewards without an item are dropped before the rest is withheld.
    _withheld = _collection.Withhold(Seq(won).Select([](const auto& each) { return each->Item; }).WhereNotNull());
    View().ToggleTopBar(true);
    View().EnableClaimAcknowledgement();
  } catch (...) {
    const auto failure = std::current_exception();
    // A closed view or a cancelled task is no error for the player. A refusal after the season's
    // end closes the view without a report; other failures are reported with a restart action.
    if (closed.IsCancelled() || IsCancellation(failure)) co_return;
    CloseView();
    if (IsRefusedAfterSeason(failure)) co_return;
    _errors.Report(errors::Error::GenericError().CloneWithException(failure), _restarts.RestartAction());
  }
}

void CollectablesJackpotCardsCompletePresenter::CollectCoins(Vector3 buttonPosition) {
  // Must precede the animation, so that the coins are no longer held back when they fly.
  _withheld.clear();
  Make<effects::CurrencyCollectionAnimationUtility>(_animations, buttonPosition, effects::CollectionItemType::Coins,
                                                    false)
      ->CreateCollectionAnimation()
      ->Then({this, &CollectablesJackpotCardsCompletePresenter::CloseView});
}

void CollectablesJackpotCardsCompletePresenter::CloseView() {
  // This also runs after failures and at the animation's end, so the view may already be gone.
  if (HasView()) View().ToggleTopBar(false);
  CollectablesSubStatePresenter::CloseView();
}

}  // namespace qs::collectables
