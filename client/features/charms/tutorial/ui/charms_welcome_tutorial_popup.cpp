/*
 * Shows how many shards the player gets and, once he confirms, advances the tutorial, synchronises
 * the displayed balance and sends shards flying from the button. The animation calls OnLanded() at
 * its end, which tries to start the next tutorial and closes the popup. If the advance fails, the
 * popup stays open.
 */
#include "client/features/charms/tutorial/ui/charms_welcome_tutorial_popup.h"

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/charms/tutorial/charms_journeys_tutorial_manager.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::charms {

using tutorials::TutorialEvent;

void CharmsWelcomeTutorialPopupPresenter::Initialize() {
  View().ShardsQuantity->SetText(utils::CurrencyFormatUtil::Format(ShardsQuantity(), false));
  View().ConfirmButton->Clicked += {this, &CharmsWelcomeTutorialPopupPresenter::OnConfirmed};
}

// The first currency among the rewards counts.
std::int64_t CharmsWelcomeTutorialPopupPresenter::ShardsQuantity() const {
  // Rewards of other kinds are skipped. Without a currency the loop ends and the amount is 0.
  for (const auto& each : _rewards) {
    if (std::dynamic_pointer_cast<api::shared::ICurrencyReward>(each))
      return rewards::RewardExtensions::GetAmount(each);
  }
  return 0;
}

Task<> CharmsWelcomeTutorialPopupPresenter::Collect() {
  // The flag stays set after a success, so more clicks during the flight cannot start a second
  // one.
  if (std::exchange(_isCollecting, true)) co_return;
  const CancellationToken isClosed = Token();
  try {
    // If an earlier answer was lost, the player may have the shards already. Another step must not be skipped then.
    if (_tutorial.IsTutorialStepActive(TutorialEvent::CharmsWelcomePopup)) {
      // The token is not passed here, so closing the popup does not cancel the wait through it.
      co_await ToTask(_tutorial.AdvanceNextJourneyStep());
    }
  } catch (...) {
    _isCollecting = false;  // the player can try again
    co_return;
  }
  // Comes before the check for closing, so the balance is brought up to date even if the popup
  // closed during the wait.
  _shards.SynchronizeDisplayBalance();
  if (isClosed.IsCancelled()) co_return;
  auto shards = std::make_shared<effects::CollectionAnimationPayload>();
  shards->From = View().ConfirmButton->Rect().Position();
  shards->CollectionItemType = effects::CollectionItemType::NormalShards;
  shards->AnimationCompleteCallback = {this, &CharmsWelcomeTutorialPopupPresenter::OnLanded};
  _animations.CreateCollectionAnimation(std::move(shards));
}

void CharmsWelcomeTutorialPopupPresenter::OnLanded() {
  _tutorial.TryStartTutorial({TutorialEvent::CharmsSummonUnlock, TutorialEvent::CharmsDisplayOwned});
  CloseView();
}

}  // namespace qs::charms
