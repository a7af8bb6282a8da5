/*
 * Reacts when the slot player reports that the balance does not cover a spin.
 * OnBalanceInsufficient notes the shortage and stops auto spin, and TryExecuteAction returns true
 * when it has shown something. Two flags carry the state between calls: _isBalanceInsufficient
 * marks a shortage still to be handled, _wasRewardShown a reward that may be offered again.
 */
#include "client/features/offers/impl/balance_insufficient_handler.h"

#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/offers/engagement_extension_model.h"
#include "client/features/offers/out_of_coins_availability_helper.h"
#include "client/features/slots/unified_player.h"
#include "client/features/tutorials/ftue_next_gen_out_of_coins_tutorial_manager.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/features/tutorials/tutorial_v3_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::offers {

using tutorials::TutorialEvent;
using views::TutorialViewDefinitions;

BalanceInsufficientHandler::BalanceInsufficientHandler() {
  _slotPlayer.BalanceInsufficient += {this, &BalanceInsufficientHandler::OnBalanceInsufficient};
}

bool BalanceInsufficientHandler::TryExecuteAction() {
  // Stands aside while the engagement feature is on, since that model then decides what the player
  // is shown.
  if (_engagement.IsFeatureEnabled()) return false;
  if (_engagement.PlayerCanBet()) {
    _isBalanceInsufficient = false;
    return false;
  }
  // Without a new shortage, only a reward is offered again. After a popup that had none, this
  // returns false until BalanceInsufficient is raised once more.
  if (!_isBalanceInsufficient) return _wasRewardShown && TryOfferRewardAgain();
  if (!TryShowTutorial()) ShowOutOfCoins();
  return true;
}

void BalanceInsufficientHandler::Destroy() {
  _slotPlayer.BalanceInsufficient -= {this, &BalanceInsufficientHandler::OnBalanceInsufficient};
}

void BalanceInsufficientHandler::OnBalanceInsufficient() {
  _isBalanceInsufficient = true;
  StopAutoSpin();  // which may have only begun
  ActOrStopAutoSpin();
}

void BalanceInsufficientHandler::ShowOutOfCoins() {
  _isBalanceInsufficient = false;
  _viewManager.OpenView(ChoosePopup());
}

bool BalanceInsufficientHandler::TryOfferRewardAgain() {
  // Chooses afresh, because the reward may have gone since the last time. ChoosePopup then sets
  // _wasRewardShown to false, nothing opens, and the repeated offers end.
  const auto popup = ChoosePopup();
  if (!_wasRewardShown) return false;
  _viewManager.OpenView(popup);
  return true;
}

std::shared_ptr<const views::ViewDefinition> BalanceInsufficientHandler::ChoosePopup() {
  std::shared_ptr<const views::ViewDefinition> popup;
  // The helper sets the popup even when it returns false, so there is one to open without a reward
  // too.
  _wasRewardShown = _availability.IsOutOfCoinsBonusAvailable(popup);
  return popup;
}

bool BalanceInsufficientHandler::TryShowTutorial() {
  if (_firstSteps.CanShowOutOfCoinsTutorialStep()) {
    _firstSteps.ShowOutOfCoinsTutorialStep();
    // Clearing the one flag and setting the other sends the next call to TryOfferRewardAgain, so
    // the popup can follow this step.
    _isBalanceInsufficient = false;
    _wasRewardShown = true;
    return true;
  }
  if (!_tutorialsV3.CanOpenOutOfCoinsTutorial()) return false;
  const bool hasBonus = _bonuses.StackCount().Value() >= 1;
  // With a stack count of 1 or more the bonus tutorial is tried first, and the plain one if that
  // cannot be made pending. With 0 only the plain one is tried. The shortage stays marked, so the
  // popup can follow on a later call.
  if (hasBonus && TryOpen(TutorialEvent::BonusReady, TutorialViewDefinitions::NeedCoinsSocialSignin)) return true;
  return TryOpen(TutorialEvent::OutOfCoins, TutorialViewDefinitions::NeedCoins);
}

bool BalanceInsufficientHandler::TryOpen(TutorialEvent tutorial, const views::CataloguedView& view) {
  if (!_tutorials.SetTutorialPending(tutorial)) return false;
  _viewManager.OpenView(view, {.Payload = views::Payload(_tutorials.GetTutorialPopupPayload(tutorial))});
  return true;
}

}  // namespace qs::offers
