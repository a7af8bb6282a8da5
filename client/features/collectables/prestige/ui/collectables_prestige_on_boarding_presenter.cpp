/*
 * Runs the invitation: a tap on the upgrade button sends the upgrade request, and the outcome goes
 * to the caller through the payload. `_isMovingUp` decides who answers. While it is set, Dispose
 * stays silent and MoveUp answers after the response; otherwise Dispose answers false. Answer
 * empties the payload, so whichever comes first wins.
 */
#include "client/features/collectables/prestige/ui/collectables_prestige_on_boarding_presenter.h"

#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/collectables/cards/collectables_season_end_handler.h"
#include "client/features/collectables/collectables_album_upgrade_model.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/prestige/collectables_prestige_facade.h"

namespace qs::collectables {

void CollectablesPrestigeOnBoardingPresenter::Initialize() {
  View().UpgradeButton->Clicked += {this, &CollectablesPrestigeOnBoardingPresenter::OnUpgradeClicked};
  View().CloseClicked += {this, &CollectablesPrestigeOnBoardingPresenter::CloseView};
  // The forced invitation has now opened; left set, the flag would make the handler invite again.
  _prestige.ShouldForceOpenOnBoardingView = false;
}

// A set that is still being upgraded gives its answer later.
void CollectablesPrestigeOnBoardingPresenter::Dispose() {
  if (!_isMovingUp) Answer(false);
}

void CollectablesPrestigeOnBoardingPresenter::OnTransitionInFinished() {
  // Set only after the popup has fully appeared, so one that vanishes earlier does not count as
  // seen.
  _flags.SetFlag(CollectablesPrestigeFacade::PrestigeOnBoardingSeenFlag, true);
}

void CollectablesPrestigeOnBoardingPresenter::OnUpgradeClicked() {
  if (_isMovingUp) return;
  // Another popup can take the place of this one, while the first tap's request is on its way.
  if (_collectables.Data().RunningChanges > 0 || !_prestige.CanPlayerUpgradeToPrestige()) return CloseView();
  // False means that he cannot upgrade now, which turns the spinner on.
  View().SetLoadingSpinnerAvailability(false);
  _isMovingUp = true;
  Spawn(MoveUp());
}

Task<> CollectablesPrestigeOnBoardingPresenter::MoveUp() {
  // Taken before the wait, since the popup may be gone when the response arrives.
  const CancellationToken closed = Token();
  std::exception_ptr failure;
  try {
    co_await _upgrades.UpgradeSet(_collectables.CurrentSetId());
  } catch (...) {
    failure = std::current_exception();
  }
  // Cleared before the popup closes, as the upgrade no longer holds back an answer.
  _isMovingUp = false;
  // Has to come before both the token check and CloseView: a closed popup still owes its answer,
  // and an open one would otherwise answer false from Dispose.
  Answer(!failure);
  if (closed.IsCancelled()) co_return;
  // A refusal because the season is over closes the popup without an error.
  if (!failure || IsRefusedAfterSeason(failure)) co_return CloseView();
  View().SetLoadingSpinnerAvailability(true);
  // The popup stays open behind the error and closes with it.
  _errors.Report(errors::Error::GenericError().CloneWithException(failure),
                 {this, &CollectablesPrestigeOnBoardingPresenter::CloseView});
}

void CollectablesPrestigeOnBoardingPresenter::Answer(bool hasMovedUp) {
  // Emptied before the event fires, so a listener that closes the popup cannot cause a second
  // answer.
  if (const auto invitation = std::exchange(_payload, nullptr)) invitation->OnBoardingResponseReceived(hasMovedUp);
}

}  // namespace qs::collectables
