/*
 * Runs the tutorial's two popups. Collecting claims the reward, lets the diamonds fly from the
 * button, waits until the wallet has counted them and moves on to the next step. The info popup
 * then ends the tutorial when it is closed.
 */
#include "client/features/wallet/trade/ui/diamond_trade_tutorial_presenters.h"

#include "base/promise_bridge.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/wallet/trade/diamonds_journeys_tutorial.h"

namespace qs::wallet {

void DiamondTradeTutorialIntroPresenter::Initialize() {
  View().ConfigureView(_diamonds);
  View().CollectButtonPressed += {this, &DiamondTradeTutorialIntroPresenter::OnCollect};
}

Task<> DiamondTradeTutorialIntroPresenter::Collect(Vector3 buttonPosition) {
  // Taken before waiting, so the code after the claim can tell whether the popup was closed
  // meanwhile.
  const CancellationToken isClosed = Token();
  try {
    co_await _tutorial.Claim();
  } catch (...) {
    // With the popup gone, the failure is not reported. Otherwise the popup stays open until the
    // report's callback closes it.
    if (isClosed.IsCancelled()) co_return;
    const auto error = errors::DiamondCurrencyErrors::ErrorClaimingDiamondReward();
    _errors.Report(error.CloneWithException(std::current_exception()),
                   {this, &DiamondTradeTutorialIntroPresenter::CloseView});
    co_return;
  }
  if (isClosed.IsCancelled()) {
    // No flight will land to update the displayed balance, so it is done here. Otherwise it could
    // stay at 0 after a claim of 1500.
    _animations.SynchronizeWallet(effects::CollectionItemType::Diamonds);
    co_return;
  }
  auto diamonds = std::make_shared<effects::CollectionAnimationPayload>();
  diamonds->From = buttonPosition;
  diamonds->CollectionItemType = effects::CollectionItemType::Diamonds;
  // Set before the payload is handed over, because landing is what starts GoOn.
  diamonds->AnimationCompleteCallback = {this, &DiamondTradeTutorialIntroPresenter::OnLanded};
  _animations.CreateCollectionAnimation(std::move(diamonds));
}

// The next step's popup replaces this one.
Task<> DiamondTradeTutorialIntroPresenter::GoOn() {
  const CancellationToken isClosed = Token();
  // Keeps the next popup from covering the wallet while it still counts.
  co_await ToTask(_animations.SynchronizeWallet(effects::CollectionItemType::Diamonds), isClosed).Ended();
  if (isClosed.IsCancelled()) co_return;
  _tutorial.ShowTutorialStep();
  CloseView();
}

void DiamondTradeTutorialInfoPresenter::Initialize() {
  // Leaves the close button as the way out, so that leaving goes through EndTutorial.
  IgnoreBackButton = true;
  View().CloseClicked += {this, &DiamondTradeTutorialInfoPresenter::OnClose};
}

void DiamondTradeTutorialInfoPresenter::OnClose() {
  _tutorial.EndTutorial();
  CloseView();
}

}  // namespace qs::wallet
