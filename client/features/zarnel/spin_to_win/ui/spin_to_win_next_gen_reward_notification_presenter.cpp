/*
 * Turns triggered event actions into banners and then into flights to a counter. An action arrives
 * from the router, is queued in the widget, and comes back through NotificationDisplayed once its
 * banner is filled in; only then does Fly start the animation that suits the reward. For Zarnel
 * the counter is raised here when the animation completes, while orbs go through the collection
 * helper and update their wallet after landing.
 */
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_reward_notification_presenter.h"

#include <algorithm>

#include "api/shared/records.h"
#include "client/core/network/data_router.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/fly_ins/currency_collection_animation_utility.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/wallet/wallets_model.h"
#include "client/features/zarnel/spin_to_win_next_gen_model.h"

namespace qs::zarnel {

using api::shared::IEventActionTriggered;
using rewards::RewardType;
using wallet::CurrencyType;

constexpr const char* kSpinToWinGeneralSubType = "general";

void SpinToWinNextGenRewardNotificationPresenter::Initialize() {
  // With the flag off nothing is subscribed, so no banner and no flight starts from here.
  if (!_spinToWin.FeatureFlagEnabled()) return;
  _router.Subscribe<IEventActionTriggered>(
      {this, &SpinToWinNextGenRewardNotificationPresenter::OnEventActionTriggered});
  View().NotificationDisplayed += {this, &SpinToWinNextGenRewardNotificationPresenter::Fly};
}

// Runs whether or not the flag let Initialize subscribe.
void SpinToWinNextGenRewardNotificationPresenter::Dispose() { _orbWallet.SynchroniseQueuedBalance(); }

void SpinToWinNextGenRewardNotificationPresenter::OnEventActionTriggered(
    const std::shared_ptr<IEventActionTriggered>& action) {
  if (action->EventSubtype == kSpinToWinGeneralSubType) return;
  // Only the first reward of an action is announced; an action without rewards passes on null.
  View().ShowSpinToWinRewardNotification(
      {action->EventSubtype, action->Rewards.empty() ? nullptr : action->Rewards.front()});
}

void SpinToWinNextGenRewardNotificationPresenter::Fly(const SpinToWinRewardNotificationData& notification) {
  const RewardType type = rewards::TypeOf(notification.Reward);
  if (type == RewardType::Zarnel) FlyZarnel(notification);
  if (type == RewardType::RewardPack) FlyOrb(notification.Reward);
}

// The counter rises by this reward only, because others may still wait for their banner. It never shows more than the
// player has: a synchronisation may have counted this reward, but not those after it.
void SpinToWinNextGenRewardNotificationPresenter::FlyZarnel(const SpinToWinRewardNotificationData& notification) {
  const auto flight = std::make_shared<effects::CollectionAnimationPayload>();
  flight->From = View().GetRewardCollectionStartingLocation();
  flight->CollectionItemType = effects::CollectionItemType::Zarnel;
  // The callback below raises the counter itself, by no more than this reward.
  flight->DoNotSyncBalance = true;
  // Captures the wallets and the amount but neither this presenter nor the notification, so it
  // does not depend on either when it runs.
  flight->AnimationCompleteCallback = [&wallets = _wallets, amount = notification.Amount()] {
    // With 150 on the server, 100 displayed and a reward of 30, the counter goes to 130; with 140
    // displayed it gains only 10. If nothing is missing it stays.
    const std::int64_t missing =
        wallets.ServerBalance(CurrencyType::Zarnel) - wallets.DisplayBalance(CurrencyType::Zarnel);
    if (missing > 0) wallets.IncrementDisplayBalance(CurrencyType::Zarnel, std::min(amount, missing));
  };
  _animations.CreateCollectionAnimation(flight);
}

void SpinToWinNextGenRewardNotificationPresenter::FlyOrb(const std::shared_ptr<rewards::IReward>& orb) {
  _collection
      .CreateCollectionAnimationUtility(
          {orb, api::shared::RewardSourceType::SpinToWin, View().GetRewardCollectionStartingLocation()})
      ->CreateCollectionAnimation()
      ->Then({this, &SpinToWinNextGenRewardNotificationPresenter::OnOrbLanded});
}

void SpinToWinNextGenRewardNotificationPresenter::OnOrbLanded() {
  _orbWallet.UpdateBalance();
  _orbWallet.ForceSynchroniseDisplayBalance();
  _refreshOrbs.Execute();
}

}  // namespace qs::zarnel
